// A pack on the pages of recharging: tickets for money, or diamonds for tickets.
#pragma once

#include "engine/component.h"
#include "tables/table.h"

class Image;
class Text;
struct RechargeStaticData;

class BuyDiamondData : public Component {
 public:
  void Init(RowRef<RechargeStaticData> rsd);
  void OnPointerClick(const PointerEvent& event) override;
  void ReplaceCoin_Exchange();
  void Diamond_Exchange();

  void InitReplaceCoin();
  void InitDiamond();

  bool isTicketPack = false;  // else a diamond pack
  Live<Text> costText, costText1;
  Live<Image> packImage;
  Live<Object> presentObject;
  Live<Text> presentText;    // how much is given on top
  Live<Object> firstObject;  // it gives twice as much the first time
  Live<Text> diamondText, diamondDesc;
  Live<Object> Label1, Label2;
  RowRef<RechargeStaticData> currentRSD;
};
