#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <utility>

#include "core/Sources.h"
#include "foundation/Raise.h"
#include "xml/Dump.h"

// State machines, written once: the rules of a machine are tables that read like the rules themselves, and one function
// does the work of each change.
//
//   constexpr Refuse noArm{error.armNotAllowed};
//   constexpr Row<InputState> armRow{noArm, noArm, Go{Armed, error.arming}, noArm, noArm, noArm};
//   int ZInputInterface::Arm() { return Command(armRow); }

// What one command does in one state.
template <class State>
struct Cell {
  enum Kind : std::uint8_t { Nothing, Refuse, Fail, Go, Own } kind = Nothing;
  State to{};
  int code = 0;
};
template <class State>
using Row =
    std::array<Cell<State>, static_cast<std::size_t>(State::Error) + 1>;  // a cell for each state; Error is last

struct Nothing {  // the command is accepted and changes nothing
  template <class State>
  constexpr operator Cell<State>() const {
    return {};
  }
};
struct Refuse {  // the command fails, the state stays
  int code;
  template <class State>
  constexpr operator Cell<State>() const {
    return {Cell<State>::Refuse, {}, code};
  }
};
struct Fail {  // the command takes the machine to Error and succeeds
  int code;
  template <class State>
  constexpr operator Cell<State>() const {
    return {Cell<State>::Fail, State::Error, code};
  }
};
template <class State>
struct Go {  // to this state, or to Error with a fault event when that fails
  State to;
  int code;
  constexpr operator Cell<State>() const { return {Cell<State>::Go, to, code}; }
};
template <class State>
Go(State, int) -> Go<State>;
struct Own {  // the machine has a function of its own for it
  template <class State>
  constexpr operator Cell<State>() const {
    return {Cell<State>::Own};
  }
};

// For the switch over all changes: case Step(State::Ready, State::Armed).
template <class State>
constexpr int Step(State from, State to) {
  return static_cast<int>(from) * 8 + static_cast<int>(to);
}

using Marks = std::uint8_t;  // work in progress, a bit for each kind

// Each state has marks of its own, since a change can cause another one before its own work is done.
template <class State, bool sameStateIsNothing>
class StateMachine {
 public:
  State GetCurrent() const { return m_current; }

 protected:
  // `changeFailed` goes on top of every failed change. A machine with a `marksLeft` code fails a change after which the
  // asking state still has work in progress.
  StateMachine(int changeFailed, int marksLeft) : m_changeFailed(changeFailed), m_marksLeft(marksLeft) {}
  ~StateMachine() = default;

  virtual int Leave(State from, State to) = 0;  // the work of one change; `from` is still the state
  virtual int Announce() = 0;                   // tells the observers
  virtual void PostFault() = 0;                 // posts this object's fault event

  // What GetStateTransition of a state source answers.
  StateTransition Transition() const {
    return m_announcing ? StateTransition{static_cast<int>(m_previous), static_cast<int>(m_current)} : noTransition;
  }
  State GetPrevious() const { return m_previous; }

  // An element for each state: whose it is, and what is in progress there. `workNames` are those of the marks.
  void DumpStates(xml::Cursor& inside, const char* className, const char* ownerName,
                  std::span<const char* const> workNames = {}) const {
    inside.Add("m_stateList");
    xml::Cursor list = inside.Inside();
    for (const Marks& marks : m_marks) {
      list.Add(className);
      xml::Cursor state = BeginDump(list, className, &marks);
      state.Add(ownerName, AddressText(Object()));
      for (std::size_t i = 0; i < workNames.size(); ++i) {
        if (marks >> i & 1) state.Add(workNames[i]);
      }
    }
  }

  // Work in progress. Done() clears the mark; after an early return it stays, and tells the change to Error what to
  // undo.
  class Doing {
   public:
    Doing(Marks& marks, Marks bit) : m_marks(marks), m_bit(bit) { marks |= bit; }
    int Done() {
      m_marks &= static_cast<Marks>(~m_bit);
      return 0;
    }

   private:
    Marks& m_marks;
    Marks m_bit;
  };
  // True when there is such work to undo; its mark is cleared at the end of the scope.
  class Undo {
   public:
    Undo(Marks& marks, Marks bit) : m_marks(marks), m_bit(static_cast<Marks>(marks & bit)) {}
    Undo(const Undo&) = delete;
    ~Undo() { m_marks &= static_cast<Marks>(~m_bit); }
    explicit operator bool() const { return m_bit != 0; }

   private:
    Marks& m_marks;
    Marks m_bit;
  };
  Doing Begin(Marks bit) { return {MarksOf(m_current), bit}; }
  [[nodiscard]] Undo Undoing(Marks bit) { return {MarksOf(m_current), bit}; }
  void Clear(Marks bits) { MarksOf(m_current) &= static_cast<Marks>(~bits); }  // of work that leaves nothing to undo
  Marks GetMarks() const { return m_marks[static_cast<std::size_t>(m_current)]; }

  int Change(State to) { return ChangeFor(m_current, to); }

  // Fails only when Error cannot be entered either: the owner learns of a fault from the announcement.
  int ChangeOrError(State to, int code) {
    const State asker = m_current;
    const int failed = ChangeFor(asker, to);
    return failed ? FallBack(asker, failed, code) : 0;
  }
  // The same after other work of a command has failed.
  int FallBack(State asker, int failed, int code) {
    PostFault();
    Dismiss(failed, Object());
    return ChangeFor(asker, State::Error) ? Push(code, Object()) : 0;
  }

  int Command(const Row<State>& row) {
    return Command(row, [] { return 0; });
  }
  template <class OwnWork>
  int Command(const Row<State>& row, OwnWork&& own) {
    const Cell<State>& cell = row[static_cast<std::size_t>(m_current)];
    switch (cell.kind) {
      case Cell<State>::Nothing: return 0;
      case Cell<State>::Refuse: return Raise(cell.code, Object());
      case Cell<State>::Fail: return Change(State::Error) ? Push(cell.code, Object()) : 0;
      case Cell<State>::Go: return ChangeOrError(cell.to, cell.code);
      case Cell<State>::Own: return own();
    }
    return 0;
  }

 private:
  // `asker` is the state whose rules ask for the change.
  int ChangeFor(State asker, State to) {
    if (!sameStateIsNothing || to != m_current) {
      const State from = m_current;
      if (Leave(from, to)) return Push(m_changeFailed, Object());
      if (m_current == from) {
        m_previous = std::exchange(m_current, to);
        m_announcing = true;
        const int refused = Announce();
        m_announcing = false;
        if (refused) return Push(m_changeFailed, Object());
      } else if (m_current != to) {  // Leave has caused another change, which stays
        return Push(m_changeFailed, Object());
      }
    }
    return m_marksLeft && MarksOf(asker) ? Raise(m_marksLeft, Object()) : 0;
  }

  Marks& MarksOf(State state) { return m_marks[static_cast<std::size_t>(state)]; }
  const void* Object() const { return dynamic_cast<const void*>(this); }

  State m_current{}, m_previous{};
  bool m_announcing = false;
  std::array<Marks, static_cast<std::size_t>(State::Error) + 1> m_marks{};
  const int m_changeFailed, m_marksLeft;
};
