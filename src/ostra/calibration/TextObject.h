#pragma once

#include <iosfwd>
#include <memory>
#include <string>

#include "foundation/AnyObject.h"

class TObject;

struct TClassDescriptor {
  const char* className;
  const char* identifier;  // the word with which its text begins
  const TClassDescriptor* base;
  std::unique_ptr<TObject> (*create)();

  bool IsKindOf(const TClassDescriptor& other) const { return this == &other || (base && base->IsKindOf(other)); }
};

// Base of what is kept as a text of the form IDENTIFIER(fields).
class TObject {
 public:
  static const TClassDescriptor descriptor;

  virtual ~TObject() = default;
  virtual const TClassDescriptor& GetClassDescriptor() const { return descriptor; }
  virtual std::unique_ptr<TObject> Clone() const { return std::make_unique<TObject>(); }

  // A text that is wrong fails the stream. `depth` counts the objects that this one stands in.
  virtual void ReadFields(std::istream& /*is*/, int /*depth*/) {}
  virtual void WriteFields(std::ostream&) const {}
  void Write(std::ostream& os) const;
  bool WriteToFile(const std::string& fileName, bool keepExisting) const;

  bool IsSameClass(const TObject& other) const { return &GetClassDescriptor() == &other.GetClassDescriptor(); }
  bool IsKindOf(const TObject& other) const { return GetClassDescriptor().IsKindOf(other.GetClassDescriptor()); }
  bool IsDescendantOf(const TObject& other) const { return IsKindOf(other) && !IsSameClass(other); }
};

// Gives a class its identity:
//
//   class TTestMappingFunction
//       : public Streamed<TTestMappingFunction, "TTestMappingFunction", "TESTMAP", TMappingFunction> { ... };
template <class T, FixedText name, FixedText identifier, class Base>
class Streamed : public Base {
 public:
  static const TClassDescriptor descriptor;

  const TClassDescriptor& GetClassDescriptor() const override { return descriptor; }
  std::unique_ptr<TObject> Clone() const override { return std::make_unique<T>(static_cast<const T&>(*this)); }

 private:
  static std::unique_ptr<TObject> Create() { return std::make_unique<T>(); }
};

template <class T, FixedText name, FixedText identifier, class Base>
constinit const TClassDescriptor Streamed<T, name, identifier, Base>::descriptor{name.text, identifier.text,
                                                                                 &Base::descriptor, &Streamed::Create};
