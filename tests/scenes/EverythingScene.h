#pragma once
#include <string>

#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/ispy/effects/HighlightEffect.h"

// One file that serves as level and as meta file and uses every element and keyword, for tests that damage it. It needs
// a picture "red" and the sample's particles and fonts.
inline const std::string cEverythingScene = R"(<Offset x="1" y="1"/>
<Pages width="300" count="2" scroll_time="1"/>
<Layer name="a" path="red" x="10" y="10" anchor_x="1" anchor_y="1" alpha="200" by_transform="1" mask="red" mask_x="9" mask_y="9"/>
<Layer name="b" path="red" x="400" y="10" fps="10" smooth="1"><Image path="red"/></Layer>
<Layer name="c" path="red" x="30" y="30"/>
<Layer name="d" path="red" x="50" y="30"/>
<Group name="g" anchor_x="5" anchor_y="5"><Layer name="d"/></Group>
<Effect layer="g" effect="scroll" speed_x="9" cycle_x="1" speed_y="3" from_y="2" to_y="8"/>
<Effect particles="ps/trail.ps" x="3" y="3"><Scrollers><Scroller path="red" pos_x="4" speed_x="5" cycle_x="1"/></Scrollers></Effect>
<Object name="box" rotation="9" scale="2" dx="3" alpha="99">
<Layer name="a" active="1"/><Layer name="b"/><Tarvik/><Inventory><Part image="red" object="c" x="1"/></Inventory>
<Drag destination="1,2" drop_area="1,2,3,4" target="5,6"/><Hint flags="!x" msg="M"/>
<Highlight cursor="13" cursorImage="red" on_layer="1"><MaskedParticles path="ps/trail.ps" scale="1" alpharef="9"/>
<Outline path="ps/trail.ps" width="2"/><Colorize color="FF0000FF"/></Highlight>
<Effects><Idle timeout="1" timeoutrand="1" ttl="0.02" ttlrand="0" delay="0">
<Effect name="rotate" delta="9" speed="9" start="0"/><Effect name="shake" amp="1" speed="9" rand="1" max_time="2" acc_time="1" restart="1"/>
<Group ttl="1"><Effect name="move" src="1" dst="9" end="2"/><Effect name="particle" path="ps/trail.ps" x="1" start="0" stop="1"/></Group>
</Idle></Effects>
<Functions><Function name="f" action="variable" var="v" value="{v}1"/></Functions>
<OnTimer timer_id="t" action="stopeffects" finish="1"/>
<FlagChanged state="({v} = 1 | !y) and x" auto_remove="1" action="function" func="f"/>
<Click>
<Action name="changeflag" set="x"/><Action name="timer" id="t" time="0.05" time_max="0.06" multi="1"/>
<Action name="starteffect"><Effect name="scale" src="1" dst="3" end="1"/><Effect name="alpha" src="9" dst="99" delta="9" end="1"/>
<Effect name="composite"><Effect name="scale" src="1" dst="2" end="1"/><Effect name="alpha" src="9" dst="99" end="1"/></Effect>
<Effect name="sound" start="1" end="2"/><Effect name="visible" time="1"/><Effect name="animate" target_layer="b" start="0" end="1"/></Action>
<Action name="layerstate" layer="d" visible="0" delay="1" fade_time="1"/><Action name="objectstate" visible="0" fade_time="1"/>
<Action name="switchlayer" fade_time="1"/><Action name="animation" layer="b" play="0" frame="1"/><Action name="ignore" time="1"/>
<Action name="zorder" layer="d" order="after"/><Action name="removelayer" layer="g" finish="1"/>
<Action name="findobject"/><Action name="completetask"/><Action name="inventory"/><Action name="call"/><Action name="message"/>
<Action name="activatespot"/><Action name="sound"/><Action name="tutorialdialog"/><Action name="journal" level="1" sub_level="1"/>
<Action name="zoom" source="1,2,3,4" dest="1,2,3,4" time="1" delay="1" condition="never"><Click rect="1,2,3,4" path="ps/trail.ps"/></Action>
</Click>
</Object>
<Object name="c"><Effects><Idle effect="shake" amp="1" speed="2"/></Effects><Click action="starteffect" effect="move" dst="9" end="1"/></Object>
<Object name="door"><Use action="sublocation" location="s"/></Object>
<SubLocation name="s" type="embedded_text" skip_time="1"><Layer name="c"/><Object name="c"/>
<Text font="fonts/Names18.txt" text="GOAL_CHART_DRAWER" x="1" y="1" width="99" angle="9" scale="1" align="1"/></SubLocation>
<LayerText layer="a" font="fonts/Names18.txt" text=":lvl:A B" offset="1,2" width="99" angle="9" align="1"/>
<Task name="t" object="box"/><Dependency task="t" flags="x" priority="1"/>
<StartActions action="changeflag" set="y"/><FinishActions action="changeflag" clear="y"/>
)";

// Does all that can be done to a scene, and leaves it in the middle of its effects.
inline void StirScene(ispy::Level& level, ispy::Level* const& inPlay) {
    const RenderTarget screen = RenderTarget::Create(64, 64);
    const auto play = [&] {
        for (int step = 0; step < 4; ++step) inPlay->Update(0.01f);
        inPlay->Draw(*screen.context);
        inPlay->ObjectAt(20, 20);
        inPlay->LayerInRect({0, 0, 30, 30});
    };
    level.Start();
    for (ispy::Object* object : level.objects) {
        if (object->HasHighlight()) object->CurrentHighlightEffect()->Start();
        if (object->HasHighlight()) object->CurrentHighlightEffect()->ClaimsCursor();
    }
    play();
    for (ispy::Object* object : level.objects) object->OnClick();
    play();
    play();
    level.RunFinishActions(true);
    for (ispy::Object* object : level.objects) object->OnUse();
    play();
}
