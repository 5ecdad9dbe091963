namespace Vell.Game.Battle;

/// <summary>The settings of a battle: distances, speeds and the effects of tiles. Speeds are distances per 1/60 s.</summary>
public sealed class VellGameSettings : Asset
{
    /// <summary>Not used: the enemy appears as its first alien.</summary>
    [Authored] public VellCharacterResource[] RightResource { get; init; } = [];

    /// <summary>The hero's figure in the intro.</summary>
    [Authored] public VellCharacterResource VellResource { get; init; } = null!;

    /// <summary>The rival's figure, which stands behind the hero in the intro if the hero's team has one of the rival's aliens.</summary>
    [Authored] public VellCharacterResource DroskResource { get; init; } = null!;
    [Authored] internal int relicCharge;

    /// <summary>Whether a new ability waits until the running one has ended. If false, it interrupts the running one.</summary>
    [Authored] public bool AbilitiesWillQueue { get; internal set; } = true;

    /// <summary>
    /// The length of the battlefield. The cameras are set up for 30: on a much longer one, fighters are partly outside the picture.
    /// </summary>
    [Authored] public float CombatDistance { get; init; }
    [Authored] public float MoveForwardSpeed { get; init; }
    [Authored] public float MoveBackSpeed { get; init; }
    [Authored] public float ProjectileSpeed { get; init; }
    [Authored] public float EnemyMoveForwardSpeed { get; init; }
    [Authored] public float EnemyMoveBackSpeed { get; init; }
    [Authored] public float EnemyProjectileSpeed { get; init; }

    /// <summary>Not used, like <see cref="EnemyMovePattern"/>: the AI profiles decide when the enemy acts.</summary>
    [Authored] public float EnemyMoveTimer { get; init; }
    [Authored] public int[] EnemyMovePattern { get; init; } = [];
    [Authored] public AIProfile DefaultAiProfile { get; init; } = null!;

    /// <summary>The effect of each matched tile: strength tiles do damage, smart tiles heal, speed tiles charge abilities.</summary>
    [Authored] public VellStatFormula StrengthDamageAmount { get; init; } = new();
    [Authored] public VellStatFormula SmartHealAmount { get; init; } = new();
    [Authored] public VellStatFormula SpeedChargeAmount { get; init; } = new();

    /// <summary>The charge that is needed to swap aliens.</summary>
    public int RelicCharage => relicCharge;
}
