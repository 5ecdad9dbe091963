using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// Shows what matched tiles do: their sparks fly to the button of the ability that they charge, to the player's health, or at the
/// enemy. A blow, which is a hit whose damage is already counted, lands when its sparks reach the enemy.
/// </summary>
public sealed class SparkGoals : Component, IBlowCarrier
{
    /// <summary>How many times faster sparks fly at the enemy than at a control.</summary>
    const float BlowSpeedFactor = 2;

    /// <summary>
    /// The seconds after which a blow lands in any case. Its sparks arrive sooner, but a tile may be removed from the board before it bursts.
    /// </summary>
    const float MaxFlightTime = .8f;

    /// <summary>Draws the sparks in front of the controls.</summary>
    [Authored] internal Camera sparkCamera = null!;

    [Inject] readonly SparkFlights flights = null!;
    [Inject] readonly MatchCameraProvider cameras = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilityManager = null!;
    [Inject] readonly BattleHUD battleHud = null!;

    HealthBar playerHealth = null!;
    readonly List<(Blow Blow, Tile[] Tiles, double LandsBy)> carriedBlows = [];

    /// <summary>The index of the ability door that <see cref="TakeNextAbilityDoor"/> returned last.</summary>
    int lastAbility;

    public void Carry(Blow blow, IReadOnlyList<Tile> tiles) => carriedBlows.Add((blow, [.. tiles], World.Time.Now + MaxFlightTime));

    protected override void Start()
    {
        playerHealth = battleHud.Object.GetAllInChildren<HealthBar>(includeInactive: true).First(static bar => bar.side == Side.Left);
        flights.GetGoal = FindGoal;
        flights.OnArrived += BumpChargedDoors;
        combatSystem.BlowCarrier = this;
    }

    protected override void Frame()
    {
        // While the game is stopped, sparks would hang in front of the panel that stopped it, and after the battle in front of the closed shutter.
        sparkCamera.Enabled = World.Time.Scale > 0 && (!combatSystem.IsDecided || carriedBlows.Count > 0);
        for (int i = carriedBlows.Count - 1; i >= 0; i--)
        {
            if (World.Time.Now >= carriedBlows[i].LandsBy) carriedBlows[i].Blow.Land();
            if (carriedBlows[i].Blow.HasLanded) carriedBlows.RemoveAt(i);
        }
    }

    SparkGoal? FindGoal(MatchTile tile) => combatSystem.IsTileInvalid(tile) ? null : TileEffect.Of(tile.TileID).Kind switch
    {
        TileEffectKind.ChargesAllAbilities => CreateGoalOver(TakeNextAbilityDoor()),
        TileEffectKind.Heals => CreateGoalOver(playerHealth),
        TileEffectKind.Strikes => CreateGoalAtEnemy(tile),
        _ => CreateGoalOver(GetDoor(tile.TileID)),
    };

    /// <summary>Makes the charged door bump whenever a tile's sparks arrive.</summary>
    void BumpChargedDoors(TileID kind)
    {
        if (TileEffect.Of(kind).Kind != TileEffectKind.ChargesAllAbilities) Hit(GetDoor(kind));
        else foreach (var door in abilityManager.AbilityUIs) Hit(door);

        static void Hit(BattleDoorUI? door)
        {
            if (door.IsAlive()) door.Object.GetInChildren<Bump>()?.Play();
        }
    }

    /// <summary>Returns the door that tiles of this kind charge. Null if they charge none, or all of them.</summary>
    BattleDoorUI? GetDoor(TileID kind) => TileEffect.Of(kind) switch
    {
        { Kind: TileEffectKind.ChargesSwap } => abilityManager.SwapUI,
        { Kind: TileEffectKind.ChargesAbility, Ability: var ability } => GetAbilityDoor(ability),
        _ => null,
    };

    AbilityBarUI? GetAbilityDoor(int index) => index < abilityManager.AbilityMeters.Count ? abilityManager.AbilityUIs.ElementAtOrDefault(index) : null;

    /// <summary>Returns another ability door each time, for tiles that charge all of them.</summary>
    BattleDoorUI? TakeNextAbilityDoor()
    {
        int count = abilityManager.AbilityMeters.Count;
        return count == 0 ? null : GetAbilityDoor(lastAbility = (lastAbility + 1) % count);
    }

    SparkGoal? CreateGoalOver(Component? control)
    {
        if (!control.IsAlive() || control.Object.GetInParents<Canvas>()?.RenderCamera is not { } camera) return null;
        var rect = control.Object.GetOrCreateRect();
        return new(ToBoardPosition(camera.WorldToScreen(rect.ToWorld(new(rect.Rect.Center, 0)))));
    }

    SparkGoal? CreateGoalAtEnemy(MatchTile tile)
    {
        var enemy = combatSystem.EnemyCharacterBattleController;
        if (!enemy.IsAlive() || enemy.Get<FighterPicture>() is not { } picture) return null;
        var blow = carriedBlows.FindLast(entry => entry.Tiles.Contains(tile)).Blow;
        return new(ToBoardPosition(cameras.CombatCamera.WorldToScreen(picture.Front)), BlowSpeedFactor, blow == null ? null : blow.Land);
    }

    /// <summary>Converts a pixel of the screen to a position on the board.</summary>
    Vector2 ToBoardPosition(Vector3 pixel)
    {
        // The camera is orthographic, so any distance from it gives the same position.
        var position = cameras.TileCamera.ScreenToWorld(new(pixel.X, pixel.Y, 10));
        return new(position.X, position.Y);
    }
}
