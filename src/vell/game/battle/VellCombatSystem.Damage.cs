using Kestra.Vantrel.Util.Lenses;
using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Game.Battle;

public sealed partial class VellCombatSystem
{
    /// <summary>The share of its health below which the player's team counts as nearly beaten.</summary>
    const float LowHealth = .2f;

    readonly Queue<int> leftDamageOverride = new(), rightDamageOverride = new();

    /// <summary>Keeps the warning sound playing while the player is in danger.</summary>
    Lens? LeftPlayerLowHealthLens;

    /// <summary>The damage of the next hits by the left side, one value for each hit. It replaces their normal damage.</summary>
    public IReadOnlyCollection<int> LeftDamageOverride => GetInitialized().leftDamageOverride;

    /// <summary>The damage of the next hits by the right side.</summary>
    public IReadOnlyCollection<int> RightDamageOverride => GetInitialized().rightDamageOverride;

    /// <summary>Whether the player's team is nearly beaten while the fight is still on.</summary>
    public bool IsPlayerInDanger => !IsDecided && LeftTeamFacade.CombatTeam.TeamHealth.PercentageValue.Current is > 0 and < LowHealth;

    /// <summary>Sets the damage of one more hit by the side. Earlier calls apply to earlier hits.</summary>
    public void SetDamageOverrideForSide(Side side, int damage)
    {
        Initialize();
        GetDamageOverrides(side).Enqueue(damage);
    }

    /// <param name="side">The side that is hit.</param>
    /// <param name="animate">Whether the fighter plays its hit animation.</param>
    /// <param name="isBlow">Whether buffs that add or subtract an amount apply. False for damage over time, effect zones and scripted rules of the battle.</param>
    public void TakeDamage(Side side, int damageBeforeBuffs, bool animate, bool isBlow = true)
    {
        int finalDamage = GetFinalDamage(side, damageBeforeBuffs, isBlow);
        var fighter = GetCharacterControllerForSide(side);
        // A shot may still land after the fight is decided, but it must not defeat the winner.
        if (!IsDecided) GetTeamFacadeForSide(side).CombatTeam.TeamHealth.RemoveValue(finalDamage);
        if (side == Side.Left) UpdateLeftSideSFX();
        ShowHit(fighter, finalDamage, damageBeforeBuffs, animate);
        if (finalDamage > 0) NotifyHealthChange(fighter, finalDamage);
    }

    public void RecoverHealth(Side side, int amount)
    {
        // Tiles may still fall and match after the fight is decided. They must not revive the beaten team.
        if (IsDecided) return;
        GetTeamFacadeForSide(side).CombatTeam.TeamHealth.AddValue(amount);
        if (side == Side.Left) UpdateLeftSideSFX();
        if (amount <= 0) return;
        var fighter = GetCharacterControllerForSide(side);
        fighter.WasHealed(amount);
        NotifyHealthChange(fighter, amount);
    }

    /// <summary>
    /// Returns the damage that a hit on the side does after the buffs of the attacker and then those of the defender, each in the order in which
    /// they were added. Buffs that add or subtract an amount apply to blows only: applied to every tick of damage over time, they would multiply
    /// it or nearly cancel it.
    /// </summary>
    public int GetFinalDamage(Side side, int damage, bool isBlow = true)
    {
        Initialize();
        var attacker = side.Opposite();
        if (GetDamageOverrides(attacker).TryDequeue(out int damageOverride)) return damageOverride;

        foreach (var augmentation in GetCharacterControllerForSide(attacker).StatAugmentations)
        {
            if (augmentation.Stat == Stat.AddDamage && isBlow) damage += (int)augmentation.Value;
            if (augmentation.Stat == Stat.MultiplyDamage) damage *= (int)augmentation.Value;
            damage = Math.Max(damage, 1);
        }
        foreach (var augmentation in GetCharacterControllerForSide(side).StatAugmentations)
        {
            if (augmentation.Stat == Stat.Defense && isBlow) damage = Math.Max(damage - (int)augmentation.Value, 1);
            if (augmentation.Stat == Stat.Dodge && World.Random.Value < augmentation.Value) damage = 0;
        }
        return damage;
    }

    /// <summary>Shows the damage and shakes the fighter, or shows a dodge if no damage is left.</summary>
    /// <param name="animate">Whether the fighter also plays its hit animation.</param>
    static void ShowHit(VellCharacterBattleController fighter, int finalDamage, int damageBeforeBuffs, bool animate)
    {
        if (finalDamage > 0) fighter.WasHit(finalDamage, animate, damageBeforeBuffs > 0 ? (float)finalDamage / damageBeforeBuffs : 1);
        else if (damageBeforeBuffs > 0) fighter.ShowDodge();
    }

    void NotifyHealthChange(VellCharacterBattleController fighter, int amount) =>
        World.Notify(OnReceivedDamage, (fighter, amount), static (listener, hit) => listener(hit.fighter, hit.amount));

    Queue<int> GetDamageOverrides(Side attacker) => attacker == Side.Left ? leftDamageOverride : rightDamageOverride;

    void UpdateLeftSideSFX()
    {
        if (!IsPlayerInDanger) LensUtilities.FlushLens(ref LeftPlayerLowHealthLens);
        else if (LeftPlayerLowHealthLens.IsNullOrFinished()) LeftPlayerLowHealthLens = matchSoundManager.CreateLowHpLoop();
    }
}
