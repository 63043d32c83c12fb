#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/members.h"
#include "engine/pointer.h"
#include "engine/slider.h"
#include "engine/text_field.h"
#include "engine/toggle.h"

namespace members {

#define DEFINE_SIGNATURE(...)                         \
  template <>                                         \
  const Signature* SignatureOf<__VA_ARGS__>::Info() { \
    return WithStandIns<64>();                        \
  }
MEMBERS_COMMON_SIGNATURES(DEFINE_SIGNATURE)
#undef DEFINE_SIGNATURE

#define DEFINE_FIELD(...) template const FieldType* FieldTypeOf<__VA_ARGS__>();
MEMBERS_COMMON_FIELDS(DEFINE_FIELD)
#undef DEFINE_FIELD

}  // namespace members
