using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;
using StatAugmentation = Vell.Game.Battle.VellBuffCombatStatAugmentor.StatAugmentation;

namespace Vell.Game.Battle;

/// <summary>The more damage the fighter takes, the more its hits do.</summary>
public sealed class VellBuffEnrage : VellBuffEffect
{
    [Inject] readonly VellCombatSystem _combatSystem = null!;

    /// <summary>The multiplier grows evenly with the damage taken, and reaches its maximum at <see cref="maxDamageTaken"/>.</summary>
    [Authored] internal float maxDamageTaken, minDamageMultiplier, maxDamageMultiplier;
    StatAugmentation? _augmentation;
    float _damageTaken;

    /// <summary>Between 0 and 1.</summary>
    public float Rage => MathF.Min(1, _damageTaken / maxDamageTaken);

    protected override void Initialized()
    {
        base.Initialized();
        _augmentation = new(Stat.MultiplyDamage, minDamageMultiplier);
        Fighter.StatAugmentations.Add(_augmentation);
        _combatSystem.OnReceivedDamage += CountDamage;
    }

    protected override void Destroyed()
    {
        if (_augmentation == null) return;
        Fighter.StatAugmentations.Remove(_augmentation);
        _combatSystem.OnReceivedDamage -= CountDamage;
    }

    /// <summary>Healing counts, too, because the event reports it like damage.</summary>
    void CountDamage(VellCharacterBattleController fighter, float damage)
    {
        if (fighter == Fighter) _damageTaken += damage;
        _augmentation!.Value = minDamageMultiplier + Rage * (maxDamageMultiplier - minDamageMultiplier);
    }
}
