# The few functions that every build file here is made of.

option(ZCAMERA_TESTS "Build the tests" OFF)
option(ZCAMERA_BENCH "Build the benchmarks" OFF)
option(ZCAMERA_SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

add_library(zcamera_options INTERFACE)
target_compile_options(zcamera_options INTERFACE -Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  target_compile_options(zcamera_options INTERFACE -Wno-restrict)  # GCC 12 warns of its own std::string
endif()
# Where a loop happens to land in memory must not decide how long a cycle takes to encode: it can be half as long again.
target_compile_options(zcamera_options INTERFACE $<$<CONFIG:Release>:-falign-loops=32>)
target_include_directories(zcamera_options INTERFACE ${CMAKE_SOURCE_DIR}/src)
if(ZCAMERA_SANITIZE)
  target_compile_options(zcamera_options INTERFACE
    -O1 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=all)
  target_link_options(zcamera_options INTERFACE -fsanitize=address,undefined)
endif()

# An installation as users have it: bin, settings and language side by side.
set(ZCAMERA_ROOT ${CMAKE_BINARY_DIR}/ZCamera)

# z_library(net foundation): all sources of this folder but a program's Main.cpp, and the libraries they use. A
# subfolder without a build file of its own belongs to it.
function(z_library name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  file(GLOB below CONFIGURE_DEPENDS */*.cpp)
  foreach(source IN LISTS below)
    get_filename_component(folder ${source} DIRECTORY)
    if(NOT EXISTS ${folder}/CMakeLists.txt)
      list(APPEND sources ${source})
    endif()
  endforeach()
  list(FILTER sources EXCLUDE REGEX "/Main\\.cpp$")
  if(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC $<BUILD_INTERFACE:zcamera_options> ${ARGN})
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE $<BUILD_INTERFACE:zcamera_options> ${ARGN})
  endif()
endfunction()

# z_program(Tarn server outputs): an installed program. What stands beside its Main.cpp is a library with the folder's
# name, so that tests reach it.
function(z_program name)
  get_filename_component(folder ${CMAKE_CURRENT_SOURCE_DIR} NAME)
  z_library(${folder} ${ARGN})
  add_executable(${name} Main.cpp)
  target_link_libraries(${name} PRIVATE ${folder})
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${ZCAMERA_ROOT}/bin)
  install(TARGETS ${name} DESTINATION bin)
endfunction()

# z_simulator(SimulatedController): a program in a folder of tests/peers that plays hardware, for tests and for people.
# What stands beside its Main.cpp is the library peers_<folder>.
function(z_simulator name)
  get_filename_component(folder ${CMAKE_CURRENT_SOURCE_DIR} NAME)
  z_library(peers_${folder} peers ${ARGN})
  add_executable(${name} Main.cpp)
  target_link_libraries(${name} PRIVATE peers_${folder})
  set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${ZCAMERA_ROOT}/bin)
endfunction()

# z_package(client protocol core): installs these libraries and their headers for programs from outside this tree. They
# say find_package(ZCamera), and link the first one.
function(z_package name)
  include(CMakePackageConfigHelpers)
  target_compile_features(${name} INTERFACE cxx_std_20)
  foreach(library IN ITEMS ${name} ${ARGN})
    target_include_directories(${library} INTERFACE $<INSTALL_INTERFACE:include/ZCamera>)
    install(DIRECTORY ${CMAKE_SOURCE_DIR}/src/${library} DESTINATION include/ZCamera FILES_MATCHING PATTERN "*.h")
  endforeach()
  install(TARGETS ${name} ${ARGN} EXPORT ZCamera ARCHIVE DESTINATION lib/ZCamera)
  install(EXPORT ZCamera NAMESPACE ZCamera:: FILE ZCameraTargets.cmake DESTINATION lib/cmake/ZCamera)
  set(version ${CMAKE_CURRENT_BINARY_DIR}/ZCameraConfigVersion.cmake)
  write_basic_package_version_file(${version} COMPATIBILITY SameMajorVersion)
  install(FILES ${CMAKE_SOURCE_DIR}/cmake/ZCameraConfig.cmake ${version} DESTINATION lib/cmake/ZCamera)
endfunction()

# z_subfolders(): every folder below this one that has a build file.
function(z_subfolders)
  file(GLOB files CONFIGURE_DEPENDS */CMakeLists.txt)
  foreach(file IN LISTS files)
    get_filename_component(folder ${file} DIRECTORY)
    add_subdirectory(${folder})
  endforeach()
endfunction()

# z_tests(net): one test program of this folder's sources. It runs in a network of its own (tests/support).
function(z_tests name)
  file(GLOB sources CONFIGURE_DEPENDS *.cpp)
  add_executable(test_${name} ${sources})
  target_link_libraries(test_${name} PRIVATE test_support $<TARGET_NAME_IF_EXISTS:${name}> ${ARGN} GTest::gtest)
  include(GoogleTest)
  gtest_discover_tests(test_${name} TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 300)
endfunction()

# z_bench(net): one benchmark program of bench/net.cpp.
function(z_bench name)
  add_executable(bench_${name} ${name}.cpp)
  target_link_libraries(bench_${name} PRIVATE $<TARGET_NAME_IF_EXISTS:${name}> ${ARGN} bench_main)
endfunction()

# z_install_file(${ZCAMERA_ROOT}/settings/Keys.cfg): for `cmake --install`. What people may have changed, the settings, the
# examples and the choice of a language, is never replaced.
function(z_install_file file)
  file(RELATIVE_PATH path ${ZCAMERA_ROOT} ${file})
  get_filename_component(directory ${path} DIRECTORY)
  if(path MATCHES "^(settings|examples)/|^bin/Measure.xml$|^language/language.txt$")
    install(CODE "
      if(NOT EXISTS \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}/${path}\")
        file(INSTALL \"${file}\" DESTINATION \"\${CMAKE_INSTALL_PREFIX}/${directory}\")
      endif()")
  else()
    install(FILES ${file} DESTINATION ${directory})
  endif()
endfunction()

# z_install_tree(settings): copies a folder into the installation whenever one of its files changes. Translations are
# installed in the form that programs read (language/de/tarn.po as tarn.mo).
function(z_install_tree)
  find_program(MSGFMT msgfmt REQUIRED)
  set(installed)
  foreach(folder IN LISTS ARGN)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/${folder}/*)
    foreach(file IN LISTS files)
      set(source ${CMAKE_SOURCE_DIR}/${file})
      set(target ${ZCAMERA_ROOT}/${file})
      set(command ${CMAKE_COMMAND} -E copy ${source} ${target})
      if(file MATCHES "\\.po$")
        string(REGEX REPLACE "po$" "mo" target ${target})
        get_filename_component(directory ${target} DIRECTORY)
        set(command ${CMAKE_COMMAND} -E make_directory ${directory} && ${MSGFMT} --check-format -o ${target} ${source})
      endif()
      add_custom_command(OUTPUT ${target} COMMAND ${command} DEPENDS ${source})
      list(APPEND installed ${target})
      z_install_file(${target})
    endforeach()
  endforeach()
  add_custom_target(installation ALL DEPENDS ${installed})
endfunction()
