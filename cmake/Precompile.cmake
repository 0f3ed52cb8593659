# Precompiled headers lie outside of the checkout, named by all that they are made from. So every checkout of this machine compiles with
# the very same file, and ccache gives each what another has compiled.
if(DEFINED ENV{XDG_CACHE_HOME})
  set(PRECOMPILED_FOLDER $ENV{XDG_CACHE_HOME}/lindenhall/precompiled)
else()
  set(PRECOMPILED_FOLDER $ENV{HOME}/.cache/lindenhall/precompiled)
endif()

# The files of a newer package have older dates than what was compiled from their predecessors, so the versions tell instead.
execute_process(COMMAND dpkg-query -W "clang-19" "libstdc++-*-dev" libc6-dev libgtest-dev OUTPUT_VARIABLE PRECOMPILED_VERSIONS ERROR_QUIET)
if(EXISTS /var/lib/dpkg/status)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS /var/lib/dpkg/status)
endif()

# compile_shared_header(<result> <further text> <option>...): src/Precompiled.h.
function(compile_shared_header result further)
  file(READ ${CMAKE_SOURCE_DIR}/src/Precompiled.h text)
  string(REPLACE "#pragma once" "" text "${text}")
  string(APPEND text "${further}")
  set(options -std=c++${CMAKE_CXX_STANDARD} ${ARGN})
  string(MD5 name "${text} ${options} ${CMAKE_CXX_COMPILER} ${PRECOMPILED_VERSIONS}")

  set(header ${PRECOMPILED_FOLDER}/${name}.h)
  file(LOCK ${header}.lock GUARD FUNCTION)
  if(NOT EXISTS ${header}.pch)
    file(WRITE ${header} "${text}")
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} ${options} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -x c++-header ${header}
      -o ${header}.pch COMMAND_ERROR_IS_FATAL ANY)
  endif()
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/Precompiled.h ${header}.pch)
  set(${result} ${header}.pch PARENT_SCOPE)
endfunction()

# compile_core_header(<target> <header> <further text> <option>...): the same with src/core/Precompiled.h. Our own headers differ between
# checkouts, so each build folder has its own; the sum tells ccache when two of them are alike.
function(compile_core_header target header further)
  file(CONFIGURE OUTPUT ${header} CONTENT
    "#include \"Precompiled.h\"\n#include \"libs/utilities/Values.h\"\n#include \"core/Precompiled.h\"\n${further}")
  file(CONFIGURE OUTPUT ${header}.versions CONTENT "${PRECOMPILED_VERSIONS}")
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS}")
  add_custom_command(OUTPUT ${header}.pch DEPENDS ${header} ${header}.versions DEPFILE ${header}.d VERBATIM
    COMMAND ${CMAKE_SOURCE_DIR}/scripts/precompile ${header} ${CMAKE_CXX_COMPILER} -I${CMAKE_SOURCE_DIR}/src
      -std=c++${CMAKE_CXX_STANDARD} ${flags} ${ARGN})
  add_custom_target(${target} DEPENDS ${header}.pch)
endfunction()

# precompile(<target> [ABOVE_CORE] [TESTS] [OPTIONS <further compile options>...]): every file of the target starts with src/Precompiled.h,
# our basic values and, for tests, GoogleTest; ABOVE_CORE adds what nearly all that lies above core/ needs. A file whose property
# OWN_OPTIONS is set gets those options and reads the headers plainly.
function(precompile name)
  cmake_parse_arguments(HEADER "ABOVE_CORE;TESTS" "" "OPTIONS" ${ARGN})
  set(further "")
  if(HEADER_TESTS)
    set(further "#define GTEST_HAS_PTHREAD 1\n#include <gtest/gtest.h>\n")
  endif()
  string(TOUPPER ${CMAKE_BUILD_TYPE} type)
  get_directory_property(common COMPILE_OPTIONS)
  set(options ${CMAKE_CXX_FLAGS_${type}} ${common} ${HEADER_OPTIONS})
  if(HEADER_ABOVE_CORE)
    list(REMOVE_ITEM ARGN ABOVE_CORE)
    string(MD5 target "${ARGN}")
    string(SUBSTRING core-header-${target} 0 16 target)
    set(header ${CMAKE_BINARY_DIR}/precompiled/${target}.h)
    if(NOT TARGET ${target})
      compile_core_header(${target} ${header} "${further}" ${options})
    endif()
    add_dependencies(${name} ${target})
    set(compiled ${header}.pch)
  else()
    compile_shared_header(compiled "${further}" ${options})
  endif()
  target_compile_options(${name} PRIVATE ${HEADER_OPTIONS})
  get_target_property(sources ${name} SOURCES)
  foreach(source ${sources})
    get_source_file_property(options ${source} OWN_OPTIONS)
    if(NOT options)
      set(options -Xclang -include-pch -Xclang ${compiled})
      if(HEADER_TESTS)
        list(APPEND options -include ${CMAKE_SOURCE_DIR}/tests/PrintTexts.h)
      endif()
    endif()
    set_source_files_properties(${source} PROPERTIES COMPILE_OPTIONS
      "${options};-include;${CMAKE_SOURCE_DIR}/src/libs/utilities/Action.h;-include;${CMAKE_SOURCE_DIR}/src/libs/utilities/Values.h")
  endforeach()
endfunction()
