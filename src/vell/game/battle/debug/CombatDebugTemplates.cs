/*
 * Builds the debug panel and the button that toggles it. DebugPanel calls Team once per side; Team
 * adds a VellCombatDebugUI for that side to the column and wires eight buttons to its methods.
 * DebugButton wires its own button to a CombatDebugUI, which shows or hides the panel.
 */
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.Battle;

static class CombatDebugTemplates
{
    /// <summary>The debug panel covers the board, so that the fight stays visible.</summary>
    [Template(VellCombatDebug.Template)]
    static void DebugPanel(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Currencies, order: 1);
        var panel = node.Child("Panel").PlaceOnBoard().Panel();
        Team(panel.Child("Player").StretchingArea(66, 1290, 480, 860), Side.Left, KitColor.Amber);
        Team(panel.Child("Enemy").StretchingArea(579, 1290, 480, 860), Side.Right, KitColor.Coral);
        node.Add<VellCombatDebug>();
    }

    /// <summary>The button that shows and hides the debug panel. It hides itself if there is no panel.</summary>
    [Template("Prefabs/UI/DebugButton")]
    static void DebugButton(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Currencies, order: 2);
        var button = node.Child("Debug").At(150, 222, 80, 80);
        // The callback supplies debugButton, which CombatDebugUI hides in Initialized if there is
        // no panel.
        var debug = node.Add<CombatDebugUI>(debug => debug.debugButton = button.Object);
        button.RoundButton("kit/icons/settings").Calls.Add(debug.DebugButtonPressed);
    }

    static void Team(TemplateNode column, Side side, KitColor color)
    {
        column.Column(4);
        var team = column.Add<VellCombatDebugUI>(team => team.team = side);
        // Removes a quarter of WholeValue, rounded down: 250 of 1001.
        Command("Health -25 %", team.Damage);
        Command(side == Side.Left ? "Defeat player" : "Defeat enemy", team.Kill);
        // Charges the player's meters from the enemy's column too, because the enemy has none.
        Command("Charge player", team.Charge);
        Command("Entrance ability", team.UseTransformAbility);
        Command("Ability 1", team.UseAbility1);
        Command("Ability 2", team.UseAbility2);
        Command("Ability 3", team.UseAbility3);
        // A second press ends the freeze.
        Command("Freeze health", team.GodMode);

        void Command(string name, Action command) => column.Child(name).PreferredSize(470, 103).Button(color, name, size: 40).Calls.Add(command);
    }
}
