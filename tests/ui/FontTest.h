#pragma once
#include "framework/display/formats/ImageLib.h"
#include "framework/ui/fonts/ImageFont.h"
#include "tests/TempFolder.h"
#include "tests/ui/UiTest.h"

// Fonts of two letters: A is solid, 3 by 4 pixels, B half covered, 2 by 4.
class FontTest : public UiTest {
protected:
    FontTest() {
        app.ddInterface = std::make_unique<Lumo::DDInterface>(&app);
        const uint32_t row[] = {0xFFFFFFFF, 0xFFFFFFFF, 0xFFFFFFFF, 0x80FFFFFF, 0x80FFFFFF, 0x00FFFFFF};
        ImageLib::Image strip;
        strip.mWidth = 6;
        strip.mHeight = 4;
        for (int i = 0; i < 24; ++i) strip.mBits.push_back(row[i % 6]);
        ImageLib::WritePngImage("strip.png", strip);
    }

    static std::string Layer(const std::string& name, const std::string& more = "") {
        const std::string set = "LayerSet", chars = name + " (A B) ";
        return "CreateLayer " + name + "; " + set + "Image " + name + " strip; " + set + "ImageMap " + name +
               " ('A', 'B') ((0 0 3 4) (3 0 2 4)); " + set + "CharWidths " + name + " ('A' 'B' ' ') (4 3 2); " + set +
               "Ascent " + name + " 4;\n" + more;
    }
    Lumo::Ref<Lumo::ImageFont> Load(const std::string& descriptor) {
        folder.Write("font.txt", descriptor);
        return Lumo::MakeRef<Lumo::ImageFont>(&app, "font.txt");
    }

    TempFolder folder;
};
