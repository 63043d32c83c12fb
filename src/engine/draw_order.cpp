#include "engine/draw_order.h"

#include <pugixml.hpp>

#include "engine/files.h"
#include "engine/log.h"

namespace {

// The layers of content/style.xml, from the back to the front.
std::map<std::string, int, std::less<>> ReadLayers() {
  std::map<std::string, int, std::less<>> layers;
  pugi::xml_document file;
  file.load_file((ContentFolder() + "/style.xml").c_str());  // whose faults are told where the colours are read
  for (pugi::xml_node layer : file.child("style").children("layer"))
    layers.emplace(layer.attribute("name").value(), int(layers.size()));
  return layers;
}

int LayerOf(const std::string& name) {
  static auto layers = ReadLayers();
  auto place = layers.find(name);
  if (place != layers.end()) return place->second;
  WriteLog(LogLevel::Warning, "no sorting layer is named " + name);
  return layers[name] = name == "Default" ? 0 : LayerOf("Default");
}

}  // namespace

DrawOrder OrderOf(const Canvas& canvas) { return {LayerOf(canvas.m_sortingLayer), canvas.SortingOrder()}; }

MEMBERS(Mask, Component)
