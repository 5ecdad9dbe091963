using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The battle's controls over a duel in which nothing happens by itself: buttons in place of the board trigger everything.</summary>
class BattlePage : GalleryPage
{
    protected ManualBattle Desk { get; private set; } = null!;

    public override string Name => "Battle";

    public override void Build(TemplateNode page)
    {
        var arena = page.Child("Arena").StretchingArea(-137, 0, 1400, 1000);
        foreach (string layer in (ReadOnlySpan<string>)["0_sky", "1_far", "2_mid", "3_ground", "4_front"])
            arena.Child(layer).Fill().Picture("kit/backgrounds/canyon_" + layer);
        page.AddConsole();
        page.AddConsoleCover();
    }

    public override void Opened(SceneObject page)
    {
        var back = (UIRect)page.Transform.Find("Back")!;
        // Moves the back button below the pause button, where neither the shutter nor panels cover it.
        back.AnchoredPosition -= new Vector2(0, 320);
        // The duel's screens can't be children of the gallery's, so they are destroyed separately.
        var duel = BattleServices.AddBattle(page.Scene!);
        page.Add<Companion>(companion => companion.Other = duel.Object);
        Desk = duel.Container!.Instantiator.Create<ManualBattle>();
        var view = duel.Container.Instantiator.Create<FocusOnEnvironment>();
        view.Enabled = false;
        Begin();
        AddButtons(page, Desk, view);
    }

    public override void Interact(SceneObject page)
    {
        Desk.SetHealth(Side.Left, .25f);
        Desk.Hit(Side.Left);
        Desk.Heal(Side.Right);
        Desk.ChargePlans(.15f);
        Desk.QueueEnemyAbility(.3f);
        Desk.ToggleSlow();
        Desk.ToggleSilence();
        Desk.SwapMeter.AddValue(Desk.SwapMeter.WholeValue);
        foreach (var bar in Desk.HUD.Object.GetAllInChildren<AbilityBarUI>()) bar.ActivateAbility();
    }

    protected virtual void Begin()
    {
        Desk.SendInFighters();
        Desk.Charge(0, 1);
        Desk.Charge(1, .45f);
        Desk.SwapMeter.SetValue((int)(Desk.SwapMeter.WholeValue * .6f));
        Desk.QueueEnemyAbility(.8f);
        Desk.QueueEnemyAbility(.4f);
    }

    static void AddButtons(SceneObject page, ManualBattle desk, FocusOnEnvironment view)
    {
        BattleHUDPieceLens? hidingLens = null, disablingLens = null;
        (string Name, Action Do)[] actions =
        [
            ("Hit us", () => desk.Hit(Side.Left)), ("Hit them", () => desk.Hit(Side.Right)), ("Heal us", () => desk.Heal(Side.Left)),
            ("Charge", () => desk.ChargeAll(.35f)), ("Fill swap", () => desk.SwapMeter.AddValue(desk.SwapMeter.WholeValue / 3)),
            ("They plan", () => _ = desk.QueueEnemyAbility(.2f)), ("Time goes by", () => desk.ChargePlans(.15f)), ("Slow them", desk.ToggleSlow), ("Silence them", desk.ToggleSilence),
            ("Shutter", () => Later(desk, desk.HUD.RequestTileDoor().Finish)),
            ("Hide", () => ManualBattle.ToggleLens(ref hidingLens, () => desk.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors))),
            ("Disable", () => ManualBattle.ToggleLens(ref disablingLens, () => desk.HUD.RequestBattleHUDPieceLens(new() { disableAbilityDoor01 = true, hideAbilityDoor02 = true }))),
            ("Point out", () => Later(desk, desk.HUD.RequestBattleHUDPieceLens(
                new() { showShade = true, highlightAbilityDoor2 = true, highlightHealthAI = true }).Finish)),
            ("Dark above", () => Later(desk, desk.HUD.RequestBlackOutTop().Finish)), ("Dark below", () => Later(desk, desk.HUD.RequestBlackOutBottom().Finish)),
            ("Only the fight", () => view.Enabled = !view.Enabled),
            ("First alien", () => desk.OpenSelection(isSwap: false)), ("Swap", () => desk.OpenSelection(isSwap: true)),
        ];
        var node = new TemplateNode(new("Buttons", isRect: true), "gallery/battle", page.World.Resources).Layer(Layers.UI);
        for (int i = 0; i < actions.Length; i++)
            node.Child(actions[i].Name).Rect(Anchor.Center, (i % 3 - 1) * 340, 350 - i / 3 * 140, 320, 122)
                .Button(KitColor.Violet, actions[i].Name, size: 38).OnClick += actions[i].Do;
        node.Transform.SetParent(page.Transform.Find("Well"), keepWorldPlace: false);
    }

    /// <summary>Runs an action after two seconds, so that whatever covers the buttons disappears by itself.</summary>
    protected static void Later(ManualBattle desk, Action action)
    {
        desk.HUD.StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return new WaitSeconds(2);
            action();
        }
    }

    /// <summary>Destroys another object together with this one.</summary>
    sealed class Companion : Component
    {
        public SceneObject Other = null!;

        protected override void Destroyed() => Other.Destroy();
    }
}

/// <summary>The fighters' names over a closed shutter, which opens when the fight begins.</summary>
sealed class BattleStartPage : BattlePage
{
    Lens shutter = null!, doors = null!;

    public override string Name => "Battle start";

    public override void Interact(SceneObject page) => BeginFight();

    protected override void Begin()
    {
        Desk.SendInFighters();
        (shutter, doors) = (Desk.HUD.RequestTileDoor(), Desk.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors));
        Desk.ShowNames(true);
        Later(Desk, BeginFight);
    }

    void BeginFight()
    {
        Desk.ShowNames(false);
        shutter.Finish();
        doors.Finish();
    }
}

sealed class FirstAlienPage : BattlePage
{
    public override string Name => "First alien";

    public override void Interact(SceneObject page) => Desk.SelectAlien(1);

    protected override void Begin()
    {
        Desk.SendInFighters();
        Desk.HUD.RequestTileDoor();
        Desk.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
        Desk.OpenSelection(isSwap: false);
    }
}

sealed class SwapPage : BattlePage
{
    public override string Name => "Swap";

    public override void Interact(SceneObject page) => Desk.SelectAlien(2);

    protected override void Begin()
    {
        base.Begin();
        Desk.OpenSelection(isSwap: true);
    }
}
