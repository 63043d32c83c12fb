/*
 * Checks that the sprite classes find downloaded pictures and set them on images. The fixture
 * makes seven pictures that differ in width alone, writes them as downloads and then initialises
 * the bundle info. A test thus recognises a sprite by its width, and 0 stands for no sprite. The
 * tests go from lookup by family and quality to the digits of a number, the placing of a drawing
 * and the material of a split picture.
 */
#include <SDL_image.h>
#include <gtest/gtest.h>

#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_components.h"
#include "boot/resources/sprite_mgr.h"
#include "bundles.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "tables/hero_drawings.h"
#include "ui/text/link_image_text.h"

namespace {

// Gives the bytes of a PNG one pixel high and as wide as asked. 4096 bytes are room enough for
// such small pictures.
std::string Picture(int width) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, 1, 32, SDL_PIXELFORMAT_ARGB8888);
  std::string bytes(4096, 0);
  SDL_RWops* memory = SDL_RWFromMem(bytes.data(), int(bytes.size()));
  // The last argument leaves the stream open, because its position is read next: that is the
  // number of bytes written, to which the buffer is cut.
  IMG_SavePNG_RW(surface, memory, 0);
  bytes.resize(size_t(SDL_RWtell(memory)));
  SDL_RWclose(memory);
  SDL_FreeSurface(surface);
  return bytes;
}

struct SpritesTest : testing::Test {
  SpritesTest() {
    Object* managers = Object::Make("managers");
    managers->Add<BundleConfigMgr>();
    managers->Add<BundleResMgr>();
    sprites = managers->Add<SpriteMgr>();
    std::vector<DownloadedAsset> pictures;
    for (const char* digit : {"0", "5", "7"}) pictures.push_back({"UI/RankNumGray/" + std::string(digit) + ".png"});
    pictures.push_back({"UI/Items/Sword.png"});
    pictures.push_back({"UI/Items/Shield.jpg"});
    pictures.push_back({"UI/Drawing/Ada.png"});
    pictures.push_back({"HeroIcon/pic_ex.png"});
    // The width is the index plus one: the digits 0, 5 and 7 get 1, 2 and 3, Sword 4, Shield 5,
    // Ada 6 and pic_ex 7. A picture put in between shifts the widths that the tests expect.
    for (size_t i = 0; i < pictures.size(); ++i) {
      pictures[i].md5 = "picture" + std::to_string(i);
      pictures[i].name = "picture.png";
      pictures[i].content = Picture(int(i) + 1);
    }
    WriteDownloads(pictures);
    BundleResMgr::Instance()->InitBundleInfo();
  }
  static int Width(const Ref<Sprite>& sprite) { return sprite ? int(sprite->size().x) : 0; }

  World world;
  SpriteMgr* sprites;
};

TEST_F(SpritesTest, AreFoundByFamilyAndQuality) {
  AtlasResMgr& icons = *AtlasResMgr::Instance();
  EXPECT_EQ(Width(icons.GetIconItem("Sword")), 4);
  EXPECT_EQ(Width(icons.GetIconItem("Shield")), 5);
  // Sword lies among the items, so the lookup by job finds nothing under the same name.
  EXPECT_EQ(Width(icons.GetIconJob("Sword")), 0);
  EXPECT_EQ(Width(sprites->GetQualitySprite(5)), 7);
  EXPECT_FALSE(sprites->GetQualitySprite(6) || sprites->GetQualitySprite(0));
  EXPECT_FALSE(sprites->LoadSpriteBundleOrLocal("StaticData/CurrencyInfo.json"));
  EXPECT_EQ(Width(LinkImageText::funLoadSprite("UI/Items/Sword.png")), 4);

  Object* item = Object::Make("item");
  item->Add<Image>();
  item->Add<AutoLoadSprite>()->path = "UI/Items/Sword.png";
  world.Step(0.1f);
  EXPECT_EQ(Width(item->Get<Image>()->sprite()), 4);
}

TEST_F(SpritesTest, ANumberIsWrittenInDigits) {
  List<Live<Image>> images;
  for (int i = 0; i < 4; ++i) images.push_back(Object::Make("digit")->Add<Image>());
  // 507 needs three of the four images: 5 is 2 wide, 0 is 1 and 7 is 3, hence "213". The image
  // left over is switched off, which shows as "-".
  sprites->ConvertRankNumToImage(507, images);
  std::string widths;
  for (auto& image : images) widths += image->object()->IsActive() ? std::to_string(Width(image->sprite())) : "-";
  EXPECT_EQ(widths, "213-");
}

TEST_F(SpritesTest, ADrawingLiesAsItsRecordSays) {
  Object* place = Object::Make("drawing");
  place->SetRect({});
  auto* image = place->Add<Image>();
  DrawingSingleData drawing = {.m_sFileName = "Ada",
                               .m_fWidth = 300,
                               .m_fHeight = 400,
                               .m_fScale = 2,
                               .m_fRotationZ = 30,
                               .m_bFlip = true,
                               .m_fOffsetX = 10,
                               .m_fOffsetY = -20};
  SpriteMgr::UpdateDrawingTransform(image, nullptr, drawing);
  EXPECT_EQ(Width(image->sprite()), 6);
  EXPECT_EQ(place->Size(), (Vector2{300, 400}));
  // The flip turns the sign of the horizontal scale alone, so a scale of 2 becomes -2 across and
  // stays 2 upwards.
  EXPECT_EQ(place->LocalScale(), (Vector3{-2, 2, 1}));
  EXPECT_EQ(place->LocalPosition(), (Vector3{10, -20, 0}));
  EXPECT_NEAR(place->LocalAngles().z, 30, 0.01f);
}

TEST_F(SpritesTest, ASplitPictureGetsAMaterialOfItsOwn) {
  sprites->splitAlphaMaterial = New<Material>();
  Object* object = Object::Make("picture");
  auto* image = object->Add<Image>();
  auto* split = object->Add<SplitAlpha>();
  // The image stays disabled until Show has given it a material, so it isn't drawn without its
  // texture.
  EXPECT_FALSE(image->IsEnabled());
  split->texRGB = New<Texture>();
  split->Show();
  EXPECT_TRUE(image->IsEnabled());
  EXPECT_EQ(image->material()->Get<Ref<Texture>>("_MainTex"), split->texRGB);
  // The texture went into a copy. In the shared material it would show up on other split pictures
  // too.
  EXPECT_FALSE(sprites->splitAlphaMaterial->Has("_MainTex"));
}

}  // namespace
