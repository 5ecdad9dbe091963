namespace Vell.Game.Battle;

/// <summary>Distances, speeds and the worth of tiles in battle.</summary>
public sealed class VellGameSettings : Asset
{
    [Authored] public VellCharacterResource[] RightResource { get; init; } = [];
    [Authored] public VellCharacterResource VellResource { get; init; } = null!;
    [Authored] public VellCharacterResource DroskResource { get; init; } = null!;
    [Authored] internal int relicCharge;

    /// <summary>Whether an ability waits for the one that runs, or stops it.</summary>
    [Authored] public bool AbilitiesWillQueue { get; internal set; } = true;

    /// <summary>The length of the battlefield. The cameras are made for 30: on a much longer one fighters stand half beside the picture.</summary>
    [Authored] public float CombatDistance { get; init; }
    [Authored] public float MoveForwardSpeed { get; init; }
    [Authored] public float MoveBackSpeed { get; init; }
    [Authored] public float ProjectileSpeed { get; init; }
    [Authored] public float EnemyMoveForwardSpeed { get; init; }
    [Authored] public float EnemyMoveBackSpeed { get; init; }
    [Authored] public float EnemyProjectileSpeed { get; init; }
    [Authored] public float EnemyMoveTimer { get; init; }
    [Authored] public int[] EnemyMovePattern { get; init; } = [];
    [Authored] public AIProfile DefaultAiProfile { get; init; } = null!;

    /// <summary>What a matched tile of each kind does.</summary>
    [Authored] public VellStatFormula StrengthDamageAmount { get; init; } = new();
    [Authored] public VellStatFormula SmartHealAmount { get; init; } = new();
    [Authored] public VellStatFormula SpeedChargeAmount { get; init; } = new();

    /// <summary>How much fills the meter that allows a change of aliens.</summary>
    public int RelicCharage => relicCharge;
}
