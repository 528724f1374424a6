#include "framework/app/xml/XmlFile.h"
#include "framework/display/formats/ImageLib.h"
#include "game/graphic/characters/Character.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/ispy/SceneReaders.h"
#include "tests/player/plays/Boards.h"
#include "tests/talk/Stage.h"

class Talk : public Stage {
protected:
    void Say(const std::string& lines, bool is3D = true) {
        game.Append("story.txt", "\n\nScene\n" + lines + "\n");
        Open(cCast, is3D);
        ASSERT_TRUE(Play(Dialogs().LoadFromStory("Scene")));
    }
    bool Play(int index) { return Dialogs().Play(board->manager, index, board, true, false); }
    DialogSequence& Dialogs() { return *board->GetDialogSequence(); }
    bool IsToldToClickAnywhere() {  // in light letters over the darkened game
        const auto screen = player->Look();
        int letters = 0;
        for (int x = 486; x < 606; ++x) letters += (screen->GetBits()[584 * 1024 + x] & 255) > 140;
        return letters > 5;
    }
    std::string OnStage() {
        std::string initials;
        for (int i = 0; BaseCharacter* person = Dialogs().GetCharacters().Get(i); ++i)
            if (person->IsAtShownPosition()) initials += char(person->name[0]);
        return initials;
    }
    int CountBoxes() {
        return int(std::ranges::count_if(board->manager->children,
                                         [](Lumo::Widget* widget) { return dynamic_cast<PopUpBox*>(widget); }));
    }
    void ExpectAllGivenBack() {
        EXPECT_TRUE(player->WaitUntil([&] { return !Dialogs().IsPlaying(); }, 12));
        EXPECT_EQ(board->covered, 0);
        EXPECT_EQ(board->requestedLocks, 0u);
        EXPECT_FALSE(player->Find<PopUpBox>() || player->Find<BoxArrow>());
    }
};

TEST_F(Talk, PeopleWalkOnAndSayOneLineForEachClick) {
    Say("Mirela: One.\nTobbe: Two.\nIlka: Three.\nMirela[solo]: Four.");
    EXPECT_EQ(Shown(), "");
    for (auto [line, people] : {std::pair{"One.", "M"}, {"Two.", "MT"}, {"Three.", "MI"}, {"Four.", "M"}}) {
        player->Wait(3);
        EXPECT_EQ(Shown(), line);
        EXPECT_EQ(OnStage(), people);
        EXPECT_EQ(board->covered, 1);
        player->Click(*player->Find<PopUpBox>());
    }
    ExpectAllGivenBack();
    EXPECT_EQ(board->told, "00 10 20 30 end ");
    EXPECT_EQ(player->TimesHeard("popup"), 4);
    EXPECT_GT(player->TimesHeard("char_type"), 0);
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Talk, OnlyThoseAreSeenWhoHaveComeOnAndWhoeverSpeaksIs) {
    game.Append("story.txt", "\n\nScene\nMirela: One.\nTobbe: Two.\nMirela: Three.\n");
    const auto seen = [&] {
        std::string initials;
        for (int i = 0; const auto* person = dynamic_cast<Character*>(Dialogs().GetCharacters().Get(i)); ++i)
            if (person->still->color.alpha > 0) initials += char(person->name[0]);
        return initials;
    };
    for (const std::string shift : {"0", "30"}) {
        Open("<Characters><character name='Mirela' x='100' y='168' shift='" + shift +
             "'/><character name='Ilka' x='400' y='168' shift='" + shift +
             "'/><character name='Tobbe' x='712' y='168' shift='" + shift + "'/></Characters>");
        for (int talk = 0; talk < 2; ++talk) {
            ASSERT_TRUE(Play(Dialogs().LoadFromStory("Scene")));
            for (const char* people : {"M", "MT", "MT"}) {
                player->Wait(3);
                EXPECT_EQ(seen(), people) << shift << talk;
                player->Click({512, 450});
            }
            ExpectAllGivenBack();
            EXPECT_EQ(seen(), "") << shift;
        }
    }
}

TEST_F(Talk, HastyClicksEndTheWalkThenTheTypingAndLoseNoLine) {
    Say("Tobbe: One.\nIlka: Two.\nTobbe[solo]: Three.\nMirela: Four.");
    std::string seen;
    for (int i = 0; i < 12; ++i) {
        player->Click({512, 450});
        seen += Shown() + "|";
    }
    EXPECT_EQ(seen, "One.|One.||Two.|Two.||Three.|Three.||Four.|Four.||");
    ExpectAllGivenBack();
}

TEST_F(Talk, ItsBackdropFadesToTheEnd) {
    Say("Mirela: One.");
    ReadAndClick();
    int biggestJump = 0;
    auto last = player->Look();
    for (int frames = 0; frames < 500 && Dialogs().IsPlaying(); ++frames, player->Wait(0.01f)) {
        const auto now = player->Look();
        for (int x = 600; x < 1024; ++x) {  // beside her
            const int at = 450 * 1024 + x;
            biggestJump =
                std::max(biggestJump, std::abs(int(now->GetBits()[at] & 255) - int(last->GetBits()[at] & 255)));
        }
        last = now;
    }
    EXPECT_FALSE(Dialogs().IsPlaying());
    EXPECT_LT(biggestJump, 8);
}

TEST_F(Talk, AQuestionTakesOnlyItsButtonsAndCannotBeSkipped) {
    Say("Oswin[next]: Coins first.\n"
        "Oswin[yesno]: That purse is mine, and so was the last one. Will you have another go before the light fails?");
    ReadAndClick();
    EXPECT_EQ(Shown(), "Coins first.");
    EXPECT_FALSE(Button("Skip") || IsToldToClickAnywhere());
    player->KeepFrame("talk-next");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_NEXT_LINE"));
    ReadAndClick();
    player->KeepFrame("talk-yes-no");
    ASSERT_TRUE(Button("Yes") && Button("No") && !Button("Next"));
    const Rect box = player->Find<PopUpBox>()->GetRect(), yes = Button("Yes")->GetRect();
    EXPECT_EQ(box.Intersection(yes), yes);
    player->Click(*Button("No"));
    ExpectAllGivenBack();
    EXPECT_EQ(board->told, "next 00 no 10 end ");
}

TEST_F(Talk, SkipEndsItAlsoWhileSomebodyWalksOn) {
    Say("Mirela: One.\nTobbe: Two.\nMirela: Three.");
    ReadAndClick();
    ASSERT_TRUE(Button("Skip") && IsToldToClickAnywhere());
    player->Click(*Button("Skip"));
    ExpectAllGivenBack();
    EXPECT_EQ(OnStage(), "");
    EXPECT_EQ(board->told, "00 20 end ");
}

TEST_F(Talk, SeveralLinesCanBeSkippedAlsoWhenTheirBoxesStayTogether) {
    Open(cCast + R"(<Dialog><Sequence name="Pair"><Frames><Frame text="BUTTON_YES" w="300"/>
        <Frame text="BUTTON_NO" w="300" x="600"/></Frames></Sequence></Dialog>)");
    ASSERT_TRUE(Play(0));
    player->Wait(2.5f);
    ASSERT_TRUE(Button("Skip"));
    player->Click(*Button("Skip"));
    ExpectAllGivenBack();
}

TEST_F(Talk, WithoutAPlayFrameNoSkipButtonIsInTheWay) {
    Say("Mirela: One.\nMirela: Two.");
    board->hasFrame = false;
    ReadAndClick(Player::CenterOf(*Dialogs().skipButton));
    EXPECT_EQ(Shown(), "Two.");
}

TEST_F(Talk, ASwapTurnsOneSpeakerIntoTheNextAndTakesNoClick) {
    Say("Mirela: Zero.\nTobbe[swapnext;\"ps/trail.ps\";2;\"sounds/select.ogg\"]: One.\nIlka[solo]: Two.");
    ReadAndClick();
    ReadAndClick();
    player->Click({512, 450});
    EXPECT_EQ(Shown(), "");
    player->Wait(0.5f);
    EXPECT_LT(GetImagePixel(player->Look().Get(), 2, 2).red, 50);  // the particles glow where the speaker stands
    player->Wait(1.6f);
    EXPECT_EQ(Shown(), "Two.");
    player->Wait(1.1f);
    EXPECT_EQ(OnStage(), "I");
    EXPECT_EQ(player->TimesHeard("sounds/select.ogg"), 1);
}

TEST_F(Talk, AStrangerSpeaksFromOffStage) {
    Say("Gull[swapnext;\"\";1;\"\"]: One.\nMirela[swapnext;\"\";1;\"\"]: Two.\nGull: Three.");
    for (const char* line : {"One.", "Two.", "Three."}) {
        player->Wait(1);
        EXPECT_EQ(Shown(), line);
        ReadAndClick();
    }
    ExpectAllGivenBack();
}

TEST_F(Talk, TheHandlerMayPlayTheNextDialog) {
    Say("Mirela: One.");
    board->atEnd = [&] { Play(Dialogs().LoadFromStory("SCENE")); };
    ReadAndClick();
    ReadAndClick();
    ExpectAllGivenBack();
    EXPECT_EQ(board->told, "00 end 00 end ");
    EXPECT_EQ(Dialogs().LoadFromStory("No such scene"), -1);
}

TEST_F(Talk, ALevelsOwnDialogPassesOverEmptyGroupsAndUnknownButtons) {
    Open(cCast + R"(<Dialog><Sequence name="Empty"><Frames/></Sequence><Sequence name="Own"><Frames/>
        <Frames><Frame text="BUTTON_YES" w="300" buttons="maybe"/><Frame text="BUTTON_NO" w="300" x="600" char="1"/></Frames>
        <Frames/><Frames><Frame text="BUTTON_OK" w="300" char="2"/></Frames><Frames/></Sequence></Dialog>)");
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("yesno"));
    for (int index : {-1, Dialogs().FindDialog("Empty"), 2}) EXPECT_FALSE(Play(index));
    ASSERT_TRUE(Play(Dialogs().FindDialog("Own")));
    for (auto [people, boxes] : {std::pair{"M", 1}, {"MQ", 2}, {"MO", 1}}) {
        player->Wait(2.5f);
        EXPECT_EQ(OnStage(), people);
        EXPECT_EQ(CountBoxes(), boxes);
        player->Click({512, 450});
    }
    ExpectAllGivenBack();
    EXPECT_EQ(board->told, "10 11 30 end ");
}

TEST_F(Talk, DamagedStylesLeaveAWayOn) {
    const std::string wild = R"(<tooltip anim_time="2e9" char_delay="2e9" left="2000000000" bottom="-2000000000"/>
                                <magic_window fade="2e9" min="-1" max="2e9" time="-1"/>)";
    game.Write("story/story.xml", R"(<Dialogs><Dialog name="Scene" magic_window="icon"/></Dialogs>)");
    for (const std::string& style : {std::string(), wild}) {
        game.Write("interface/dialogs.xml", style);
        Say("Mirela[yesno][2000000000]: One^\nOswin[2000000000,-2000000000]: ^^Two");
        for (int i = 0; i < 6; ++i) {
            player->Look();
            player->Click({1020, 760});
        }
        ExpectAllGivenBack();
        game.Write("globals.xml", "");
    }
}

TEST_F(Talk, ADyingSequenceTakesAllItsWidgetsBack) {
    Say("Mirela: One.");
    Dialogs().Stop();
    const size_t widgets = board->manager->children.size();
    {
        XmlFile file("stage.xml");
        DialogSequence other(player->App());
        other.InitCharacters(file.GetChild("Characters"));
        other.Play(board->manager, other.LoadFromStory("Chart Room_BEGIN"), board, true, false);
        player->Wait(1.5f);
        EXPECT_EQ(board->dialogWidget, other.skipButton.get());
    }
    player->Wait(2);
    EXPECT_EQ(board->dialogWidget, nullptr);
    EXPECT_EQ(board->manager->children.size(), widgets);
    ExpectAllGivenBack();
}

TEST_F(Talk, MirelaMovesHerLipsAndNothingElse) {
    for (bool is3D : {true, false}) {
        Say("Mirela: Eight lanterns. I have drawn that breakwater forty times, and there were always nine.", is3D);
        player->Wait(2);
        const auto first = player->Look();
        Rect moved;
        for (int i = 0; i < 8; ++i) {
            player->Wait(0.13f);
            const auto now = player->Look();
            const uint32_t *before = first->GetBits(), *after = now->GetBits();
            for (int at = 0; at < 1024 * 500; ++at) {
                const Rect pixel(at % 1024, at / 1024, 1, 1);
                if (before[at] != after[at] && pixel.x < 450) moved = moved.IsEmpty() ? pixel : moved.Union(pixel);
            }
        }
        EXPECT_GT(moved.width, 20);
        EXPECT_EQ(moved.Intersection({200, 290, 120, 110}), moved);
    }
}

TEST_F(Talk, EveryLevelOfTheSampleOpensAndClosesWithLinesThatFit) {
    Open(cCast);
    XmlFile levels("levels.xml");
    for (XmlNode level = levels.GetChild("Level"); level.IsValid(); level.Next()) {
        const std::string name = level.GetString("name"), type = level.GetString("type");
        if (type == "Movie" || !level.HasAttribute("story_path") || type.starts_with("ISpy")) continue;
        const bool endsWithReading = type == "K7Divination" && !level.HasAttribute("level_after");
        for (const std::string& dialog : {name + "_BEGIN", name + "_END"}) {
            if (endsWithReading && dialog.ends_with("_END")) continue;
            ASSERT_TRUE(Play(Dialogs().LoadFromStory(dialog))) << dialog;
            for (; Dialogs().IsShowing(); player->Click({512, 450})) {
                if (!Dialogs().IsTyping()) continue;
                const Rect box = player->Find<PopUpBox>()->GetRect();
                EXPECT_TRUE(Dialogs().GetCharacters().Get(Dialogs().CurrentFrame()->speaker)) << Shown();
                EXPECT_EQ(box.y + box.height, 174) << Shown();
            }
        }
    }
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Talk, TheSamplesPeopleOnTheScreen) {
    Open(cCast);
    for (std::string dialog : {"Chart Room_BEGIN", "Under the Rafters_END", "Tea House_BEGIN", "Ferry Landing_END"}) {
        ASSERT_TRUE(Play(Dialogs().LoadFromStory(dialog)));
        for (int line = 0; line < 2; ++line) {
            player->Wait(2.5f);
            player->KeepFrame("talk-" + dialog + std::to_string(line));
            player->Click({512, 450});
        }
        EXPECT_TRUE(ClickThrough(*player));
    }
    EXPECT_EQ(player->TakeErrors(), "");
}

// The cast by itself.

class Cast : public Stage, protected CharactersHandler {
protected:
    void OnAppeared() override { heard += "appeared "; }
    void OnLeft() override { heard += "left "; }
    void OnSpeakerChanged(int index) override { heard += std::to_string(index) + " "; }
    std::string heard;
};

TEST_F(Cast, SendsAwayWhoStandsNearAndTellsWhenAllAreAtRest) {
    Open(R"(<Characters time="0.5"><character name="Mirela" x="250" shift="-600"/>
        <character path="people/oswin.xml" x="350" shift="700"/><character path="people/ilka/still" x="449" shift="700"/>
        </Characters>)");
    XmlFile file("stage.xml");
    Characters cast(file.GetChild("Characters"), this);
    const auto settle = [&] {
        for (int step = 0; step < 60; ++step) cast.Update(0.01f);
        return std::exchange(heard, "");
    };
    EXPECT_EQ(cast.IndexOf(L"Oswin"), 1);
    EXPECT_EQ(cast.IndexOf(L"Ilka"), 3);
    EXPECT_TRUE(cast.IsOnLeft(L"Mirela"));
    EXPECT_FALSE(cast.IsOnLeft(L"Oswin") || cast.IsOnLeft(L"Ilka"));

    cast.ResetAll();
    for (int index : {0, 1, 2}) {
        cast.SetActiveHideNear(index);
        EXPECT_EQ(settle(), "appeared ");
    }
    EXPECT_TRUE(cast.Get(0)->IsAtShownPosition() && cast.Get(0)->IsInactiveColour());
    EXPECT_FALSE(cast.Get(1)->IsAtShownPosition());
    for (int index : {0, 0, 7, -1}) cast.SetActive(index);
    EXPECT_EQ(settle(), "0 ");
    cast.HideAll();
    EXPECT_FALSE(cast.AreAllGone());
    EXPECT_EQ(settle(), "left ");
    EXPECT_TRUE(cast.AreAllGone());
}

// The moving parts are pictures of their own, drawn over the still one.
TEST(Faces, ShowNoSeamAtRest) {
    const SampleGame game;
    for (const std::string name : {"mirela", "quillan", "oswin", "ilka", "tobbe"}) {
        const auto still = ImageLib::ReadPngImage("people/" + name + "/still.png");
        XmlFile file("people/" + name + ".xml");
        int resting = 0;
        for (XmlNode group = file.GetChild("Animations").GetChild("Group"); group.IsValid(); group.Next()) {
            for (XmlNode part = group.GetChild("Anim"); part.IsValid(); part.Next()) {
                const std::string path = part.GetChild("frame").GetString("path");
                if (!path.ends_with("/eyes_open") && !path.ends_with("/mouth_shut")) continue;
                const auto picture = ImageLib::ReadPngImage(path + ".png");
                const Point corner = ispy::ReadScenePair(part, "offset");
                int different = 0;
                for (int y = 0; y < picture->mHeight; ++y)
                    for (int x = 0; x < picture->mWidth; ++x)
                        different += picture->mBits[size_t(y * picture->mWidth + x)] !=
                                     still->mBits[size_t((corner.y + y) * still->mWidth + corner.x + x)];
                EXPECT_EQ(different, 0) << path;
                ++resting;
            }
        }
        EXPECT_EQ(resting, 2) << name;
    }
}
