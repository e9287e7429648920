# The few functions that every build file here is made of.

option(ZCAMERA_TESTS "Build the tests" OFF)
option(ZCAMERA_BENCH "Build the benchmarks" OFF)
option(ZCAMERA_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

# Warnings are errors in our own code; what is included from a package is not ours.
add_library(zcamera_options INTERFACE)
target_compile_options(zcamera_options INTERFACE -Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Werror)
target_include_directories(zcamera_options INTERFACE ${CMAKE_SOURCE_DIR}/src)
if(ZCAMERA_SANITIZE)
  target_compile_options(zcamera_options INTERFACE
    -O1 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=all)
  target_link_options(zcamera_options INTERFACE -fsanitize=address,undefined)
endif()

# An installation as users have it: bin, settings and language side by side.
set(ZCAMERA_ROOT ${CMAKE_BINARY_DIR}/ZCamera)

# z_library(net foundation): all sources of this folder, and the libraries they use.
function(z_library name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  if(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC zcamera_options ${ARGN})
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE zcamera_options ${ARGN})
  endif()
endfunction()

# z_program(Tarn server outputs): an installed program, made of this folder's sources.
function(z_program name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE zcamera_options ${ARGN})
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${ZCAMERA_ROOT}/bin)
endfunction()

# z_tests(net): one test program of this folder's sources. It runs in a network of its own (tests/support).
function(z_tests name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  add_executable(test_${name} ${sources})
  target_link_libraries(test_${name} PRIVATE test_support ${name} ${ARGN} GTest::gtest)
  include(GoogleTest)
  gtest_discover_tests(test_${name} TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 120)
endfunction()

# z_bench(net): one benchmark program of bench/net.cpp.
function(z_bench name)
  add_executable(bench_${name} ${name}.cpp)
  target_link_libraries(bench_${name} PRIVATE zcamera_options ${name} ${ARGN} benchmark::benchmark)
endfunction()

# z_install_tree(settings): copies a folder into the installation whenever one of its files changes.
function(z_install_tree)
  set(installed)
  foreach(folder IN LISTS ARGN)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${folder}/*)
    foreach(file IN LISTS files)
      add_custom_command(OUTPUT ${ZCAMERA_ROOT}/${file}
        COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/${file} ${ZCAMERA_ROOT}/${file}
        DEPENDS ${CMAKE_SOURCE_DIR}/${file})
      list(APPEND installed ${ZCAMERA_ROOT}/${file})
    endforeach()
  endforeach()
  add_custom_target(installation ALL DEPENDS ${installed})
endfunction()
