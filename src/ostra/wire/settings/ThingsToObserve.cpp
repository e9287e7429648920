/*
 * Converts between the bits of one word and four numbers that an archive keeps under keys of their
 * own. One table drives both directions, so reading and writing visit the keys in the same order
 * and agree on what a value stands for. The first key that fails ends the call with the error its
 * row names for that direction.
 */
#include "ostra/wire/settings/ThingsToObserve.h"

#include "archive/Archive.h"
#include "foundation/Catalogue.h"
#include "foundation/Raise.h"

namespace {

constexpr struct {
  ErrorRow readingPixels{8800, Cascade,
                         "ZThingsToObserve::ReadObject(Pixels): Error \n \t (ZTHINGSTOOBSERVE_READOBJECT_PIXELS)"};
  ErrorRow readingCentroids{
      8801, Cascade, "ZThingsToObserve::ReadObject(Centroids): Error \n \t (ZTHINGSTOOBSERVE_READOBJECT_CENTROIDS)"};
  ErrorRow readingXYZ{8802, Cascade,
                      "ZThingsToObserve::ReadObject(XYZ): Error \n \t (ZTHINGSTOOBSERVE_READOBJECT_XYZ)"};
  ErrorRow readingTemperatures{
      8803, Cascade,
      "ZThingsToObserve::ReadObject(CameraTemperatures): Error \n \t (ZTHINGSTOOBSERVE_READOBJECT_CAMERATEMPERATURE)"};
  ErrorRow writingPixels{8804, Cascade,
                         "ZThingsToObserve::WriteObject(Pixels): Error \n \t (ZTHINGSTOOBSERVE_WRITEOBJECT_PIXELS)"};
  ErrorRow writingCentroids{
      8805, Cascade, "ZThingsToObserve::WriteObject(Centroids): Error \n \t (ZTHINGSTOOBSERVE_WRITEOBJECT_CENTROIDS)"};
  ErrorRow writingXYZ{8806, Cascade,
                      "ZThingsToObserve::WriteObject(XYZ): Error \n \t (ZTHINGSTOOBSERVE_WRITEOBJECT_XYZ)"};
  ErrorRow writingTemperatures{8807, Cascade,
                               "ZThingsToObserve::WriteObject(CameraTemperatures): Error \n \t "
                               "(ZTHINGSTOOBSERVE_WRITEOBJECT_CAMERATEMPERATURES)"};
} error;

constexpr int Bit(Observed thing) { return static_cast<int>(thing); }

// The value 2 of a key asks for its second form, any other but 0 for its first.
constexpr struct Key {
  const char* name;
  // The bits of the two forms. Where both are equal, 2 reads like 1. The second form of Pixels
  // includes the first (1 | 2 = 3); that of XYZ replaces it (32, not 16).
  int first, second;
  int reading, writing;
} keys[] = {
    {"Pixels", Bit(Observed::Pixels), Bit(Observed::Pixels) | Bit(Observed::PixelsTwo), error.readingPixels,
     error.writingPixels},
    {"Centroids", Bit(Observed::Centroids), Bit(Observed::Centroids), error.readingCentroids, error.writingCentroids},
    {"XYZ", Bit(Observed::Positions), Bit(Observed::Pose), error.readingXYZ, error.writingXYZ},
    {"CameraTemperatures", Bit(Observed::Temperatures), Bit(Observed::Temperatures), error.readingTemperatures,
     error.writingTemperatures}};

}  // namespace

extern const Catalogue thingsToObserveCatalogue{error};

int ZThingsToObserve::ReadObject(ZArchive& archive) {
  // Stored only after the last key, so a failed read leaves word as it was.
  int bits = 0;
  for (const Key& key : keys) {
    std::uint16_t value = 0;
    if (archive.ReadObject(key.name, value)) return Push(key.reading, this);
    if (value != 0) bits |= value == 2 ? key.second : key.first;
  }
  word = static_cast<std::uint16_t>(bits);
  return 0;
}

int ZThingsToObserve::WriteObject(ZArchive& archive) {
  for (const Key& key : keys) {
    // Bits that belong to the second form alone decide first. For a word of 39, Pixels finds 39 &
    // 3 & ~1 = 2 and writes 2, while Centroids has no such bits and writes 1.
    const std::uint16_t value = word & key.second & ~key.first ? 2 : (word & key.first) != 0;
    if (archive.WriteObject(key.name, value)) return Push(key.writing, this);
  }
  return 0;
}
