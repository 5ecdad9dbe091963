/*
 * Builds the debug panel of the arena: a line that tells whether the board has settled, a column
 * of commands for each team, and a row of switches for trial rules. Team and Trials first add the
 * component that does the work, then bind its methods to the clicks of the buttons that their
 * local functions create. Team runs once per side, so a command added there appears for both the
 * player and the AI.
 */
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Arena;

static class ArenaDebugTemplates
{
    public const string Panel = "Prefabs/UI/ArenaDebugPanel";

    /// <summary>Covers only the board, so that the fight can be watched.</summary>
    [Template(Panel)]
    static void DebugPanel(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Currencies, order: 1);
        var panel = node.Child("Panel").PlaceOnBoard().Panel();
        var settledText = panel.Child("Settled").Strip(Anchor.Top, 60, -20).Text("", TextStyles.Body);
        panel.Add<BoardDebug>(board => board.boardSettledText = settledText);
        Team(panel.Child("Player").StretchingArea(66, 1340, 480, 720), TeamType.Player, KitColor.Amber);
        Team(panel.Child("Enemy").StretchingArea(579, 1340, 480, 720), TeamType.AI, KitColor.Coral);
        Trials(panel.Child("Trials").StretchingArea(66, 2074, 993, 80));
        node.Add<VellCombatDebug>();
    }

    static void Team(TemplateNode column, TeamType side, KitColor color)
    {
        column.Add<ObjectContext>();
        // The only use of the side: CombatDebugUI has no side of its own and works on whichever
        // TeamFacade is injected.
        column.Add<MatchSideInstaller>(installer => installer.teamType = side);
        // Ten buttons of 70 with nine gaps of 2 take 718 of the column's 720, so another command
        // needs smaller buttons or a taller area.
        column.Column(2);
        var team = column.Add<CombatDebugUI>();
        Command("Health -25 %").Add(team.DamageBurst);
        Command("Stamina -1").Add(team.DamageStamina);
        // The argument is a share of the whole meter, not a number of points.
        Command("Stamina charge +50 %").Add(team.ChargeStaminaMeter, .5f);
        Command("Stamina charge -50 %").Add(team.DepleteStaminaMeter, .5f);
        Command("Empty stability").Add(team.DamageStability);
        Command("Push back").Add(team.Knockback);
        Command("Charge techniques").Add(team.ChargeTorkCombatAbilities);
        Command("Charge hero").Add(team.ChargeCharacter);
        Command("Freeze meters").Add(team.GodMode);
        Command("Freeze time").Add(team.ToggleFreezeTimer);

        AuthoredEvent Command(string name) => column.Child(name).PreferredSize(470, 70).Button(color, name, size: 30).Calls;
    }

    /// <summary>Adds buttons that each switch a trial rule on and off.</summary>
    static void Trials(TemplateNode row)
    {
        row.Row(9);
        var trials = row.Add<LogicTrials>();
        // The second argument is appended to LogicTrials.Folder to load the rule, so it must equal
        // the end of a template's path.
        Trial("Hide damage", "no_numbers");
        Trial("Keep preparing", "nobody_ready");
        Trial("Shake camera", "trembling");
        Trial("Falling stars", "falling_stars");
        Trial("No defeat", "safety_net");

        void Trial(string name, string logic) => row.Child(name).PreferredSize(191, 76).Button(KitColor.Violet, name, size: 26).Calls.Add(trials.Toggle, logic);
    }
}
