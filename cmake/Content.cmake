# Pictures, sounds and fonts are rendered from their sources in content/ once, into a folder shared by all builds.
set(BAKED "${CMAKE_SOURCE_DIR}/build/baked" CACHE PATH "Where rendered pictures, sounds and fonts are kept")
add_custom_target(content)

# --- Pictures: content/art to texture pages. The tool itself knows what changed.
pkg_check_modules(LZ4 REQUIRED IMPORTED_TARGET liblz4)
file(GLOB baker_sources CONFIGURE_DEPENDS tools/bake/*.cpp)
list(REMOVE_ITEM baker_sources ${CMAKE_SOURCE_DIR}/tools/bake/main.cpp)
add_library(baker STATIC ${baker_sources})
target_include_directories(baker INTERFACE tools)
target_link_libraries(baker PUBLIC pugixml::pugixml PNG::PNG PkgConfig::LZ4 Threads::Threads PRIVATE warnings)
target_compile_options(baker PRIVATE -O2) # it packs millions of pixels in debug builds, too
add_executable(bake tools/bake/main.cpp)
target_link_libraries(bake PRIVATE baker warnings)
add_custom_target(pictures COMMAND bake ${CMAKE_SOURCE_DIR}/content/art ${BAKED})
add_dependencies(content pictures)

# --- Fonts, from the system's packages.
set(font_files fonts-oldstandard/OldStandard-Bold.ttf paratype/PTF55F.ttf paratype/PTF75F.ttf paratype/PTN77F.ttf)
foreach(font IN LISTS font_files)
  get_filename_component(name ${font} NAME)
  list(APPEND fonts ${BAKED}/fonts/${name})
  add_custom_command(OUTPUT ${BAKED}/fonts/${name} DEPENDS /usr/share/fonts/truetype/${font}
                     COMMAND ${CMAKE_COMMAND} -E copy /usr/share/fonts/truetype/${font} ${BAKED}/fonts/${name})
endforeach()
add_custom_target(fonts DEPENDS ${fonts})
add_dependencies(content fonts)

# --- Sounds: recipes and notes in content/audio to clips and their list, which the game reads.
file(GLOB_RECURSE sound_sources CONFIGURE_DEPENDS content/audio/*)
add_custom_command(OUTPUT ${BAKED}/sounds/clips.txt DEPENDS ${sound_sources} COMMENT "Rendering sounds"
                   COMMAND ${CMAKE_SOURCE_DIR}/content/audio/render.sh ${BAKED}/sounds)
add_custom_target(sounds DEPENDS ${BAKED}/sounds/clips.txt)
add_dependencies(content sounds)
add_test(NAME sounds COMMAND ${CMAKE_SOURCE_DIR}/content/audio/check.sh ${BAKED}/sounds)
