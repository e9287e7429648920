#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "foundation/Catalogue.h"
#include "foundation/Logger.h"
#include "foundation/Raise.h"
#include "values/ValueCycle.h"

inline constexpr struct AlignmentErrors {
  ErrorRow overflow{205100, Root,
                    "ZAlignmentBuffer::PushBack() Error  \n\t Buffer overflow. One of the channel groups is being "
                    "filled faster than the others. (ZALIGNMENTBUFFER_PUSHBACK_OVERFLOW)"};
} alignmentError;

namespace alignment {
constexpr std::int32_t traceId = 2051;
enum Trace { AskingIfFull = 1, Disabling, Pushing, StandingIn, Aligning };

// A cycle is in doubt when its number differs by more than this from that of the source's previous cycle.
constexpr int longestStep = 10;
}  // namespace alignment

// The two functions that the buffer needs for its elements, here for cycles of values. CycleNumberOf returns the number
// in the type in which it wraps around. MakeStandIn turns a copy of another group's element into one that says "not
// measured".
inline std::int32_t CycleNumberOf(const ZValueCycle& cycle) { return cycle.timestamp; }
inline void MakeStandIn(ZValueCycle& cycle) { cycle.InvalidateAll(); }

// Collects the cycles of several sources, a group for each, and hands them out in sets that belong to one instant: one
// element of every group, all with the same number. A cycle that is missing in an enabled group, because its source
// skipped it or began later, is dropped in all groups. Elements are made once and refilled by assignment.
//
// A cycle whose number jumps is in doubt until the next one of its source has come. If the next number continues from
// the doubtful one, the source really counts from there. If not, the number was wrong and the cycle is dropped: had it
// been stored, the other sources' cycles would have been dropped as too old.
template <class T>
class ZAlignmentBuffer {
 public:
  // All elements are made now, as copies of the model. If the model is as large as the elements to come, storing those
  // allocates nothing. While no set is complete or wanted, each group can take some more, allocated one by one.
  ZAlignmentBuffer(int groups, int capacity, const T& model = {}, int mostFurther = 0)
      : m_groups(static_cast<std::size_t>(std::max(groups, 0))) {
    for (Group& group : m_groups) {
      group.ring.assign(static_cast<std::size_t>(std::max(capacity, 0)), model);
      group.mostFurther = static_cast<std::size_t>(std::max(mostFurther, 0));
      group.doubtful = model;
    }
  }

  // An element for a group that does not exist or is disabled is dropped, which is no failure. Fails when the group is
  // full, and stores nothing then.
  int PushBack(int index, const T& element) {
    if (!Exists(index)) return 0;
    Group& group = m_groups[static_cast<std::size_t>(index)];
    const Number number = CycleNumberOf(element);
    if (std::exchange(group.hasDoubtful, false)) {
      const Number doubtful = CycleNumberOf(group.doubtful);
      const bool isReal = GoesOn(StepBetween(doubtful, number), StepTo(doubtful, group));
      if (const int failed = isReal ? Store(group.doubtful, group) : 0) return failed;
    }
    if (GoesOn(StepTo(number, group), group.step)) return Store(element, group);
    group.doubtful = element;
    group.hasDoubtful = true;
    return 0;
  }

  // The other groups no longer wait for this one. The elements that it has stored are still handed out; after them,
  // each set has a stand-in for this group.
  void DisableGroup(int index) {
    LogTrace(alignment::traceId, alignment::Disabling, this, index);
    if (Exists(index)) m_groups[static_cast<std::size_t>(index)].disabled = true;
  }

  bool HasAlignedCycle() const { return FindLeader() != nullptr; }
  void SetWanted(bool areWanted) { m_areWanted = areWanted; }  // the complete sets; otherwise they have to wait

  // Copies the oldest set into the list, which gets an element for each group. False when there is none.
  bool GetAlignedCycle(std::vector<T>& set) {
    const Group* const leader = FindLeader();
    if (!leader) return false;
    const T& model = leader->Front();
    const Number number = CycleNumberOf(model);
    const auto hasIt = [&](const Group& group) { return group.count > 0 && CycleNumberOf(group.Front()) == number; };
    set.resize(m_groups.size());
    for (std::size_t i = 0; i < set.size(); ++i) {
      const bool isThere = hasIt(m_groups[i]);
      set[i] = isThere ? m_groups[i].Front() : model;
      if (!isThere) MakeStandIn(set[i]);
    }
    for (Group& group : m_groups) {
      if (hasIt(group)) group.Drop();
    }
    DropUnmatched();
    return true;
  }

  int GetNumberOfGroups() const { return static_cast<int>(m_groups.size()); }
  bool IsBufferFull() const { return std::ranges::any_of(m_groups, &Group::IsFull); }
  bool IsGroupFull(int index) const {
    if (!IsEnabled(index)) return false;
    const Group& group = m_groups[static_cast<std::size_t>(index)];
    // Whoever takes complete sets too slowly would only fall behind more if he also had to store further ones.
    return group.IsFull() ||
           (m_areWanted && group.IsRingFull() && group.further.size() >= group.furtherBefore && HasAlignedCycle());
  }
  bool IsWaitingFor(int index) const {  // the group is enabled and empty: it holds back all the others
    return IsEnabled(index) && m_groups[static_cast<std::size_t>(index)].count == 0;
  }
  bool HoldsMoreThan(std::size_t count) const {  // in an enabled group
    return std::ranges::any_of(m_groups, [&](const Group& group) { return !group.disabled && group.count > count; });
  }

  void Clear() {  // disabled groups stay disabled
    for (Group& group : m_groups) group.Clear();
    m_newest.reset();
  }
  void Reset() {  // as new
    Clear();
    for (Group& group : m_groups) group.disabled = false;
  }

 private:
  using Number = decltype(CycleNumberOf(std::declval<const T&>()));
  using Step = std::make_signed_t<Number>;

  struct Group {
    std::vector<T> ring;
    std::size_t head = 0, count = 0;
    std::deque<T> further;          // behind a full ring
    std::size_t mostFurther = 0;    // of these
    std::size_t furtherBefore = 0;  // how many there were when the last element was dropped
    bool disabled = false;

    std::optional<Number> last{};  // number of the last element that was accepted
    Step step = 0;                 // from the number before it to `last`
    T doubtful{};
    bool hasDoubtful = false;

    void DropAll() {
      head = count = furtherBefore = 0;
      further.clear();
    }
    void Clear() {
      DropAll();
      last.reset();
      step = 0;
      hasDoubtful = false;
    }
    bool IsRingFull() const { return count + hasDoubtful >= ring.size(); }
    bool IsFull() const { return count + further.size() + hasDoubtful >= ring.size() + mostFurther; }
    const T& Front() const { return ring[head]; }
    T& Add() { return count < ring.size() ? ring[(head + count++) % ring.size()] : further.emplace_back(); }
    // A group that becomes empty begins at the first place again. So one that is read as fast as it is filled uses few
    // places, and those stay in the processor's cache.
    void Drop() {
      head = --count == 0 ? 0 : (head + 1) % ring.size();
      furtherBefore = further.size();
      if (further.empty()) return;
      Add() = further.front();
      further.pop_front();
    }
  };

  static Step StepBetween(Number from, Number to) {  // numbers wrap around: the shorter way
    using Unsigned = std::make_unsigned_t<Number>;
    return static_cast<Step>(static_cast<Unsigned>(to) - static_cast<Unsigned>(from));
  }
  static bool IsBefore(Number a, Number b) { return StepBetween(b, a) < 0; }
  static bool IsBefore(const Group& a, const Group& b) {
    return IsBefore(CycleNumberOf(a.Front()), CycleNumberOf(b.Front()));
  }

  bool Exists(int index) const { return index >= 0 && index < GetNumberOfGroups(); }
  bool IsEnabled(int index) const { return Exists(index) && !m_groups[static_cast<std::size_t>(index)].disabled; }
  bool IsAnyEnabled() const { return !std::ranges::all_of(m_groups, &Group::disabled); }

  // The first cycle of a source is compared with the newest one of all sources.
  Step StepTo(Number number, const Group& group) const {
    const std::optional<Number>& before = group.last ? group.last : m_newest;
    return before ? StepBetween(*before, number) : 1;
  }
  // Cycles that come seldom, as diagnostic ones may, have numbers that lie far apart: a step as long as the one before
  // it is in order.
  static bool GoesOn(Step step, Step stepBefore) {
    return step >= -alignment::longestStep && step <= std::max<int>(stepBefore, alignment::longestStep);
  }

  int Store(const T& element, Group& group) {
    const Number number = CycleNumberOf(element);
    group.step = StepTo(number, group);
    group.last = number;
    // The source counts anew from a lower number. Older cycles of it that still wait for a partner have higher numbers:
    // if they stayed, no set would be complete until the other sources reach those numbers.
    if (group.step < -alignment::longestStep) {
      if (!HasAlignedCycle()) group.DropAll();
      m_newest.reset();
    }
    const bool isNewest = !m_newest || IsBefore(*m_newest, number);
    // When no group is enabled, cycles of disabled groups are handed out as stand-ins: from them the receiver sees that
    // time goes on and nothing is measured.
    if (group.disabled && (!isNewest || group.IsFull() || IsAnyEnabled())) return 0;
    if (group.IsFull()) return Raise(alignmentError.overflow, this);

    T& stored = group.Add() = element;
    if (group.disabled) MakeStandIn(stored);
    if (isNewest) m_newest = number;
    DropUnmatched();
    return 0;
  }

  // The group whose oldest element gives the next set its number; null while an enabled one has nothing.
  const Group* FindLeader() const {
    const Group* leader = nullptr;
    for (const Group& group : m_groups) {
      if (group.count == 0) {
        if (!group.disabled) return nullptr;
      } else if (!leader || !group.disabled || (leader->disabled && IsBefore(group, *leader))) {
        leader = &group;
      }
    }
    return leader;
  }

  // Afterwards all enabled groups that hold something begin with the same number, and no disabled one begins earlier.
  void DropUnmatched() {
    for (bool dropped = true; dropped;) {
      dropped = false;
      const Group* latest = nullptr;
      for (const Group& group : m_groups) {
        if (!group.disabled && group.count > 0 && (!latest || !IsBefore(group, *latest))) latest = &group;
      }
      if (!latest) return;
      for (Group& group : m_groups) {
        for (; group.count > 0 && IsBefore(group, *latest); dropped = true) group.Drop();
      }
    }
  }

  std::vector<Group> m_groups;
  std::optional<Number> m_newest;  // of all that was stored
  bool m_areWanted = true;
};
