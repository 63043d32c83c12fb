// The usual holder: one row class, found by key. A holder's Load reads its file or files and builds what is derived.
//
//   class ItemStaticDataSingleton : public Table<ItemStaticDataSingleton, &ItemStaticData::m_uiID> {
//    public:
//     void Load();
//   };
#pragma once

#include "foundation/singleton.h"
#include "tables/rows.h"

template <class Holder, auto kKey>
class Table : public Singleton<Holder> {
 public:
  using Row = typename Rows<kKey>::Row;
  using Key = typename Rows<kKey>::Key;

  // The row, or null. Its code stands with TABLE, at one place, so that scripts can replace it.
  [[gnu::noipa]] RowRef<Row> GetStaticData(Key key) const;

  Rows<kKey> m_mapStaticData;
};
