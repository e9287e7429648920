#pragma once

#include <memory>
#include <span>

#include "ostra/wire/cycles/OstraCycle.h"

// What a controller sends on the data connection. These messages own no records: they are made once around those of a
// cycle, and fill them in place. One that was made without a cycle, as the registry does, cannot be decoded.

// What the camera adds to a cycle: its centroids and, in the classes below, more. It travels inside a cycle only.
class ZMessageController2ApplicationPC_CycleData
    : public Registered<ZMessageController2ApplicationPC_CycleData, 254, "ZMessageController2ApplicationPC_CycleData",
                        ZMessage> {
 public:
  explicit ZMessageController2ApplicationPC_CycleData(const OstraCycle* cycle = nullptr) : m_cycle(cycle) {}
  // Of the class that fits the parts of the cycle; null for one without centroids.
  static std::unique_ptr<ZMessageController2ApplicationPC_CycleData> For(const OstraCycle& cycle);

  std::uint8_t invalidCycle = 0;

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;

 private:
  std::array<ZMessage*, 3> GetParts() const;  // in the order in which they travel, null where there is none

  const OstraCycle* m_cycle;
};

#define CAMERA_DATA(name, id)                                                             \
  struct name : Registered<name, id, #name, ZMessageController2ApplicationPC_CycleData> { \
    using Registered::Registered;                                                         \
  }
CAMERA_DATA(ZMessageController2ApplicationPC_CycleData_Pixels, 255);
CAMERA_DATA(ZMessageController2ApplicationPC_CycleData_PixelsTemperature, 256);
CAMERA_DATA(ZMessageController2ApplicationPC_CycleData_Temperature, 257);
#undef CAMERA_DATA

// One cycle, of positions or of a pose.
class ControllerCycleMessage : public ZMessage {
 public:
  explicit ControllerCycleMessage(const OstraCycle* cycle = nullptr);
  static std::unique_ptr<ControllerCycleMessage> For(const OstraCycle& cycle);  // of the class that fits it

  bool hasCameraData = false;     // at first: whether the cycle has a place for them
  std::uint8_t invalidCycle = 0;  // the controller's own verdict

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;

 private:
  ZMessage* GetCameraData() const { return hasCameraData ? m_cameraData.get() : nullptr; }

  ZCycleData* m_cycleData;
  std::unique_ptr<ZMessage> m_cameraData;
};

struct ZMessageController2ApplicationPC_CycleXYZ
    : Registered<ZMessageController2ApplicationPC_CycleXYZ, 261, "ZMessageController2ApplicationPC_CycleXYZ",
                 ControllerCycleMessage> {
  using Registered::Registered;
};

struct ZMessageController2ApplicationPC_Cycle6D
    : Registered<ZMessageController2ApplicationPC_Cycle6D, 266, "ZMessageController2ApplicationPC_Cycle6D",
                 ControllerCycleMessage> {
  using Registered::Registered;
};

// A block of the cycles that a controller has kept, each encoded as an element of the same size.
class ZMessageController2ApplicationPC_cycleDataBuffer
    : public Registered<ZMessageController2ApplicationPC_cycleDataBuffer, 267,
                        "ZMessageController2ApplicationPC_cycleDataBuffer", ZMessage> {
 public:
  static constexpr std::size_t largestBlock = 65513;

  explicit ZMessageController2ApplicationPC_cycleDataBuffer(std::span<std::byte> area = {}, std::uint32_t count = 0,
                                                            std::uint32_t size = 0)
      : elementCount(count), elementSize(size), m_area(area) {}

  std::uint32_t elementCount, elementSize;
  bool isLastBlock = false;
  std::uint32_t spare = 0;

  std::span<const std::byte> GetBlock() const {
    return m_area.first(std::min<std::uint64_t>(Claimed(), m_area.size()));
  }

  std::size_t GetEncodedSize() const override;
  int Encode(ByteWriter& body) const override;
  int Decode(ByteReader& body) override;  // fails for more than the area holds

 private:
  std::uint64_t Claimed() const { return std::uint64_t{elementCount} * elementSize; }
  static void Head(auto& m, auto& io) { io(m.elementCount, m.elementSize, m.isLastBlock, m.spare); }

  std::span<std::byte> m_area;
};
