using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>The battle's controls over a battle in which nothing happens by itself: buttons in place of the board trigger everything.</summary>
class BattlePage : GalleryPage
{
    protected ManualBattle Battle { get; private set; } = null!;

    public override string Name => "Battle";

    public override void Build(TemplateNode page)
    {
        var arena = page.Child("Arena").StretchingArea(-137, 0, 1400, 1000);
        foreach (string layer in (ReadOnlySpan<string>)["0_sky", "1_far", "2_mid", "3_ground", "4_front"])
            arena.Child(layer).Fill().Picture("kit/backgrounds/canyon_" + layer);
        page.AddBoardConsole();
        page.AddBoardConsoleCover();
    }

    public override void Opened(SceneObject page)
    {
        var back = (UIRect)page.Transform.Find("Back")!;
        // Moves the back button below the pause button, where neither panels nor the shutter of the board cover it.
        back.AnchoredPosition -= new Vector2(0, 320);
        // The battle's screens can't be children of the gallery's, so they are destroyed separately.
        var battleContext = BattleServices.AddBattle(page.Scene!);
        page.Add<Companion>(companion => companion.Other = battleContext.Object);
        Battle = battleContext.Container!.Instantiator.Create<ManualBattle>();
        var environmentFocus = battleContext.Container.Instantiator.Create<FocusOnEnvironment>();
        environmentFocus.Enabled = false;
        StartBattle();
        AddButtons(page, Battle, environmentFocus);
    }

    public override void Interact(SceneObject page)
    {
        Battle.SetHealth(Side.Left, .25f);
        Battle.Hit(Side.Left);
        Battle.Heal(Side.Right);
        Battle.ChargeEnemyQueue(.15f);
        Battle.QueueEnemyAbility(.3f);
        Battle.ToggleSlow();
        Battle.ToggleSilence();
        Battle.SwapMeter.AddValue(Battle.SwapMeter.WholeValue);
        foreach (var bar in Battle.HUD.Object.GetAllInChildren<AbilityBarUI>()) bar.ActivateAbility();
    }

    protected virtual void StartBattle()
    {
        Battle.SendInFighters();
        Battle.Charge(abilityIndex: 0, fraction: 1);
        Battle.Charge(abilityIndex: 1, fraction: .45f);
        Battle.SwapMeter.SetValue((int)(Battle.SwapMeter.WholeValue * .6f));
        Battle.QueueEnemyAbility(.8f);
        Battle.QueueEnemyAbility(.4f);
    }

    static void AddButtons(SceneObject page, ManualBattle battle, FocusOnEnvironment environmentFocus)
    {
        // The HUD calls the buttons for abilities and for swapping aliens "doors", and the shutter over the board the "tile door".
        BattleHUDPieceLens? hidingLens = null, disablingLens = null;
        (string Name, Action OnClick)[] actions =
        [
            ("Hit player", () => battle.Hit(Side.Left)), ("Hit enemy", () => battle.Hit(Side.Right)), ("Heal player", () => battle.Heal(Side.Left)),
            ("Charge player", () => battle.ChargeAll(.35f)), ("Charge swap", () => battle.SwapMeter.AddValue(battle.SwapMeter.WholeValue / 3)),
            ("Enemy ability", () => _ = battle.QueueEnemyAbility(.2f)), ("Charge enemy", () => battle.ChargeEnemyQueue(.15f)), ("Slow enemy", battle.ToggleSlow), ("Silence enemy", battle.ToggleSilence),
            ("Cover board", () => RunLater(battle, battle.HUD.RequestTileDoor().Finish)),
            ("Hide buttons", () => ManualBattle.ToggleLens(ref hidingLens, () => battle.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors))),
            ("Lock ability", () => ManualBattle.ToggleLens(ref disablingLens, () => battle.HUD.RequestBattleHUDPieceLens(new() { disableAbilityDoor01 = true, hideAbilityDoor02 = true }))),
            ("Highlight", () => RunLater(battle, battle.HUD.RequestBattleHUDPieceLens(
                new() { showShade = true, highlightAbilityDoor2 = true, highlightHealthAI = true }).Finish)),
            ("Darken top", () => RunLater(battle, battle.HUD.RequestBlackOutTop().Finish)), ("Darken bottom", () => RunLater(battle, battle.HUD.RequestBlackOutBottom().Finish)),
            ("Hide controls", () => environmentFocus.Enabled = !environmentFocus.Enabled),
            ("First alien", () => battle.OpenSelection(isSwap: false)), ("Swap alien", () => battle.OpenSelection(isSwap: true)),
        ];
        var node = new TemplateNode(new("Buttons", isRect: true), "gallery/battle", page.World.Resources).Layer(Layers.UI);
        for (int i = 0; i < actions.Length; i++)
            node.Child(actions[i].Name).Rect(Anchor.Center, (i % 3 - 1) * 340, 350 - i / 3 * 140, 320, 122)
                .Button(KitColor.Violet, actions[i].Name, size: 38).OnClick += actions[i].OnClick;
        // The well is part of the console and lies where the board would be.
        node.Transform.SetParent(page.Transform.Find("Well"), keepWorldPlace: false);
    }

    /// <summary>Runs an action after two seconds, so that whatever covers the buttons disappears by itself.</summary>
    protected static void RunLater(ManualBattle battle, Action action)
    {
        battle.HUD.StartRoutine(Wait());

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

/// <summary>The fighters' names, while a shutter covers the board. It opens when the fight begins.</summary>
sealed class BattleStartPage : BattlePage
{
    Lens shutter = null!, hiddenDoors = null!;

    public override string Name => "Battle start";

    public override void Interact(SceneObject page) => BeginFight();

    protected override void StartBattle()
    {
        Battle.SendInFighters();
        (shutter, hiddenDoors) = (Battle.HUD.RequestTileDoor(), Battle.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors));
        Battle.ShowNames(true);
        RunLater(Battle, BeginFight);
    }

    void BeginFight()
    {
        Battle.ShowNames(false);
        shutter.Finish();
        hiddenDoors.Finish();
    }
}

/// <summary>The choice of the player's first alien.</summary>
sealed class FirstAlienPage : BattlePage
{
    public override string Name => "First alien";

    public override void Interact(SceneObject page) => Battle.SelectAlien(1);

    protected override void StartBattle()
    {
        Battle.SendInFighters();
        Battle.HUD.RequestTileDoor();
        Battle.HUD.RequestBattleHUDPieceLens(BattleHUDPieceInfo.NoDoors);
        Battle.OpenSelection(isSwap: false);
    }
}

/// <summary>The choice of another alien during the fight.</summary>
sealed class SwapPage : BattlePage
{
    public override string Name => "Swap";

    public override void Interact(SceneObject page) => Battle.SelectAlien(2);

    protected override void StartBattle()
    {
        base.StartBattle();
        Battle.OpenSelection(isSwap: true);
    }
}
