using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>Shows what a match does: its sparks fly to the door that they charge, to the player's health, or at the enemy.</summary>
public sealed class SparkGoals : Component, IBlowCarrier
{
    const float BlowPace = 2;

    /// <summary>Sparks are there sooner. But a tile may be taken from the board before it bursts.</summary>
    const float MaxFlightTime = .8f;

    /// <summary>Shows the sparks, over the controls.</summary>
    [Authored] internal Camera sparkCamera = null!;

    [Inject] readonly SparkFlights flights = null!;
    [Inject] readonly MatchCameraProvider cameras = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly BattleHUD battleHud = null!;

    HealthBar playerHealth = null!;
    readonly List<(Blow Blow, Tile[] Tiles, double Latest)> carriedBlows = [];
    int lastCharged;

    public void Carry(Blow blow, IReadOnlyList<Tile> tiles) => carriedBlows.Add((blow, [.. tiles], World.Time.Now + MaxFlightTime));

    protected override void Start()
    {
        playerHealth = battleHud.Object.GetAllInChildren<HealthBar>(includeInactive: true).First(static bar => bar.side == Side.Left);
        flights.GoalOf = FindGoal;
        flights.OnArrived += BumpChargedDoors;
        combatSystem.BlowCarrier = this;
    }

    protected override void Frame()
    {
        // What stands still in the air would lie over the panels that stopped the game, or over the closed shutter.
        sparkCamera.Enabled = World.Time.Scale > 0 && (!combatSystem.IsDecided || carriedBlows.Count > 0);
        for (int i = carriedBlows.Count - 1; i >= 0; i--)
        {
            if (World.Time.Now >= carriedBlows[i].Latest) carriedBlows[i].Blow.Land();
            if (carriedBlows[i].Blow.HasLanded) carriedBlows.RemoveAt(i);
        }
    }

    SparkGoal? FindGoal(MatchTile tile) => combatSystem.IsBarred(tile) ? null : TileEffect.Of(tile.TileID).Kind switch
    {
        TileEffectKind.ChargesAllAbilities => Over(NextAbilityDoor()),
        TileEffectKind.Heals => Over(playerHealth),
        TileEffectKind.Strikes => AtEnemy(tile),
        _ => Over(DoorOf(tile.TileID)),
    };

    /// <summary>The door that is charged feels each tile.</summary>
    void BumpChargedDoors(TileID kind)
    {
        if (TileEffect.Of(kind).Kind != TileEffectKind.ChargesAllAbilities) Hit(DoorOf(kind));
        else foreach (var door in abilityManager.AbilityUIs) Hit(door);

        static void Hit(BattleDoorUI? door)
        {
            if (door.IsAlive()) door.Object.GetInChildren<Bump>()?.Hit();
        }
    }

    /// <summary>The one door that tiles of this kind charge.</summary>
    BattleDoorUI? DoorOf(TileID kind) => TileEffect.Of(kind) switch
    {
        { Kind: TileEffectKind.ChargesSwap } => abilityManager.SwapUI,
        { Kind: TileEffectKind.ChargesAbility, Ability: var ability } => AbilityDoor(ability),
        _ => null,
    };

    AbilityBarUI? AbilityDoor(int index) => index < abilityManager.AbilityMeters.Count ? abilityManager.AbilityUIs.ElementAtOrDefault(index) : null;

    /// <summary>What charges all of them is dealt out in turn.</summary>
    BattleDoorUI? NextAbilityDoor()
    {
        int count = abilityManager.AbilityMeters.Count;
        return count == 0 ? null : AbilityDoor(lastCharged = (lastCharged + 1) % count);
    }

    SparkGoal? Over(Component? control)
    {
        if (!control.IsAlive() || control.Object.GetInParents<Canvas>()?.RenderCamera is not { } camera) return null;
        var rect = control.Object.GetOrCreateRect();
        return new(OnBoard(camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Center, 0)))));
    }

    SparkGoal? AtEnemy(MatchTile tile)
    {
        var enemy = combatSystem.EnemyCharacterBattleController;
        if (!enemy.IsAlive() || enemy.Get<FighterPicture>() is not { } picture) return null;
        var blow = carriedBlows.FindLast(carried => carried.Tiles.Contains(tile)).Blow;
        return new(OnBoard(cameras.CombatCamera.WorldToScreen(picture.Front)), BlowPace, blow == null ? null : blow.Land);
    }

    /// <summary>The place in the board's world that is seen at a pixel.</summary>
    Vector2 OnBoard(Vector3 pixel)
    {
        var place = cameras.TileCamera.ScreenToWorld(new(pixel.X, pixel.Y, 10));
        return new(place.X, place.Y);
    }
}
