#pragma once

#include <span>

#include "archive/Archive.h"

// For archives that know only numbers, whatever their type was.

template <class T>
constexpr bool isArchiveNumber = !std::same_as<T, std::string> && !std::same_as<T, bool>;
bool WantsNumbers(ArchiveValues::Target values);

// False, and nothing is stored, for another count of numbers or one that the values' type cannot hold.
bool StoreNumbers(std::span<const double> numbers, ArchiveValues::Target values);
