/*
 * Builds the plates that announce the opponents and later the winner, with the state machine that
 * moves them. Build gets the two name plates and the sign from BuildOpponents, adds the winner's
 * plate under the same Content node and hands the parts to a VersusPlates component, which fills
 * in the texts and sets the bool. The entrance and the exit play to their end: if the bool is
 * cleared .1 s into the entrance, the plates are gone only about 1.05 s (.75 + .3) after it began.
 * Clips find their targets by path, so node names must match those in the clips.
 */
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class VersusTemplate
{
    /// <summary>Half the gap between the plates, which bump into each other before they come to rest.</summary>
    const float Bounce = 40;

    static readonly TextStyle versus = TextStyles.Display(88) with
    {
        Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFD36B")),
        OutlineColor = Color.FromHex("#7A1736"),
        Outline = 10,
    };

    // The keys of clips are (seconds, value).
    static readonly StateMachine machine = new StateMachine("Versus")
        .Bool(VersusPlates.IsShownParameter)
        .State("VersusHidden", new Clip(1).Show("Content", (0, 0)))
        .State("VersusEnters", new Clip(.75f).Show("Content", (0, 1))
            .Move("Content/Player", (0, -620), (.22f, Bounce, Ease.In), (.35f, 0, Ease.Out))
            .Move("Content/Enemy", (0, 620), (.22f, -Bounce, Ease.In), (.35f, 0, Ease.Out))
            .Scale("Content/Winner", (0, 0), (.35f, 1, Ease.Back))
            .Scale("Content/Sign", (0, 0), (.34f, 0), (.35f, 1.6f, Ease.Step), (.5f, 1, Ease.In))
            .Turn("Content/Sign", (.5f, 0), (.55f, -6), (.62f, 5), (.68f, -3), (.75f, 0)))
        .State("VersusShown", new Clip(1).Show("Content", (0, 1)).Scale("Content/Sign", (0, 1)).Scale("Content/Winner", (0, 1)))
        .State("VersusLeaves", new Clip(.3f).Move("Content/Player", (0, 0), (.3f, -620, Ease.In)).Move("Content/Enemy", (0, 0), (.3f, 620, Ease.In))
            .Scale("Content/Sign", (0, 1), (.2f, 0, Ease.In)).Scale("Content/Winner", (0, 1), (.2f, 0, Ease.In)))
        .Transition("VersusHidden", "VersusEnters", duration: 0, Condition.True(VersusPlates.IsShownParameter))
        .Transition("VersusEnters", "VersusShown", duration: 0, Condition.Played())
        .Transition("VersusShown", "VersusLeaves", duration: 0, Condition.False(VersusPlates.IsShownParameter))
        .Transition("VersusLeaves", "VersusHidden", duration: 0, Condition.Played());

    /// <summary>The parts of the plates that change.</summary>
    public readonly record struct Parts(
        TemplateNode Content, Animator Animator, Label Player, Label PlayerLevel, Label Enemy, Label EnemyLevel, SceneObject Sign, Label SignText);

    public static void Build(TemplateNode node)
    {
        var parts = BuildOpponents(node);
        // Starts inactive, because VersusPlates takes an active winner's plate during a dialogue
        // as the sign that the winner has already been shown.
        var (winnerPlate, winner) = BuildWinnerPlate(parts.Content.Child("Winner", active: false).At(212, 1031, 700, 180));
        node.Add<VersusPlates>(plates =>
        {
            (plates.animator, plates.playerName, plates.playerLevel, plates.enemyName, plates.enemyLevel) =
                (parts.Animator, parts.Player, parts.PlayerLevel, parts.Enemy, parts.EnemyLevel);
            var content = parts.Content.Transform;
            // These are switched off together when the winner is shown. The lookups rely on the
            // names that BuildOpponents gives to the plates.
            plates.opponents = [content.Find("Player")!.Object, content.Find("Enemy")!.Object, parts.Sign];
            (plates.winnerPlate, plates.winnerName) = (winnerPlate, winner);
            (plates.playerPlate, plates.enemyPlate) = (node.Sprite("kit/frames/button_amber"), node.Sprite("kit/frames/button_coral"));
        });
    }

    /// <summary>Builds the plates with the two names. They are visible while <see cref="VersusPlates.IsShownParameter"/> is set.</summary>
    public static Parts BuildOpponents(TemplateNode node)
    {
        // Stays inactive until the entrance clip shows it.
        var content = node.Child("Content", active: false).Fill();
        var (player, playerLevel) = AddPlate("Player", 28, 250, "amber");
        var (enemy, enemyLevel) = AddPlate("Enemy", 603, 875, "coral");
        var sign = content.Child("Sign").At(432, 992, 260, 260);
        // The tilt is on the star alone, so the text beside it stays upright. The clips turn the
        // sign, which carries both.
        var star = sign.Child("Star").Fill();
        star.Transform.LocalEulerAngles = new(0, 0, 8);
        star.Picture("kit/fx/impact");
        var signText = sign.Child("Text").Fill().Text("VS", versus);
        // The animator sits on the parent of Content, so it keeps running while Content is hidden.
        // Unscaled time keeps the slow motion at the end of a battle from slowing the plates.
        return new(content, node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true)),
            player, playerLevel, enemy, enemyLevel, sign.Object, signText);

        (Label Name, Label Level) AddPlate(string side, float x, float middle, string color)
        {
            // The sign covers the inner end of each plate, so the texts are centred 25 units
            // further out: the player's plate has its middle at 28 + 247 = 275, its texts at 250.
            var plate = content.Child(side).At(x, 1046, 494, 150);
            plate.Frame("kit/frames/button_" + color).RaycastTarget = false;
            var name = plate.Child("Name").At(middle - 165, 1059, 330, 70).Text("", TextStyles.Display(56));
            name.UpperCase = true;
            return (name, plate.Child("Level").At(middle - 165, 1125, 330, 50).Text("", TextStyles.Display(38)));
        }
    }

    static (Image Plate, Label Name) BuildWinnerPlate(TemplateNode node)
    {
        // The amber frame is only the initial one; VersusPlates replaces the sprite once the
        // outcome is known.
        var plate = node.Frame("kit/frames/button_amber");
        plate.RaycastTarget = false;
        var name = node.Child("Name").At(242, 1046, 640, 88).Text("", TextStyles.Display(70));
        name.UpperCase = true;
        node.Child("Wins").At(242, 1128, 640, 56).Text(UIText.Combat("plate_winner"), TextStyles.Display(42));
        return (plate, name);
    }
}
