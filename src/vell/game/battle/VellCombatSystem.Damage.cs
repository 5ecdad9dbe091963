using Kestra.Vantrel.Util.Lenses;
using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Game.Battle;

public sealed partial class VellCombatSystem
{
    /// <summary>The share of its health below which the player's team counts as nearly beaten.</summary>
    const float LowHealth = .2f;

    readonly Queue<int> leftDamageOverride = new(), rightDamageOverride = new();
    Lens? LeftPlayerLowHealthLens;

    /// <summary>The damage that the next hits by this side do, instead of their normal damage.</summary>
    public IReadOnlyCollection<int> LeftDamageOverride => Ready().leftDamageOverride;
    public IReadOnlyCollection<int> RightDamageOverride => Ready().rightDamageOverride;

    /// <summary>Whether the player's team is nearly beaten while the fight is still on.</summary>
    public bool IsPlayerInDanger => !IsDecided && LeftTeamFacade.CombatTeam.TeamHealth.PercentageValue.Current is > 0 and < LowHealth;

    public void SetDamageOverrideForSide(Side side, int amount)
    {
        Initialize();
        OverridesOf(side).Enqueue(amount);
    }

    /// <param name="side">The side that is hit.</param>
    /// <param name="animate">Whether the fighter plays its hit animation.</param>
    /// <param name="isBlow">False for damage that isn't a blow: damage over time, effect zones and scripted rules of the battle.</param>
    public void TakeDamage(Side side, int amount, bool animate, bool isBlow = true)
    {
        int finalDamage = GetFinalDamage(side, amount, isBlow);
        var fighter = GetCharacterControllerForSide(side);
        // A shot may still land after the fight is decided, but it must not defeat the winner.
        if (!IsDecided) GetTeamFacadeForSide(side).CombatTeam.TeamHealth.RemoveValue(finalDamage);
        if (side == Side.Left) UpdateLeftSideSFX();
        ShowHit(fighter, finalDamage, amount, animate);
        if (finalDamage > 0) TellHealthChange(fighter, finalDamage);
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
        TellHealthChange(fighter, amount);
    }

    /// <summary>
    /// Returns the damage that a hit on the side does after the buffs of the attacker and then those of the defender, each in the order in which
    /// they were added. Buffs that add or subtract an amount apply to blows only: applied to every tick of damage over time, they would multiply
    /// it or nearly cancel it.
    /// </summary>
    public int GetFinalDamage(Side side, int amount, bool isBlow = true)
    {
        Initialize();
        var attacker = side.Opposite();
        if (OverridesOf(attacker).TryDequeue(out int damageOverride)) return damageOverride;

        foreach (var augmentation in GetCharacterControllerForSide(attacker).StatAugmentations)
        {
            if (augmentation.Stat == Stat.AddDamage && isBlow) amount += (int)augmentation.Value;
            if (augmentation.Stat == Stat.MultiplyDamage) amount *= (int)augmentation.Value;
            amount = Math.Max(amount, 1);
        }
        foreach (var augmentation in GetCharacterControllerForSide(side).StatAugmentations)
        {
            if (augmentation.Stat == Stat.Defense && isBlow) amount = Math.Max(amount - (int)augmentation.Value, 1);
            if (augmentation.Stat == Stat.Dodge && World.Random.Value < augmentation.Value) amount = 0;
        }
        return amount;
    }

    /// <param name="amount">The damage without buffs.</param>
    static void ShowHit(VellCharacterBattleController fighter, int finalDamage, int amount, bool animate)
    {
        if (finalDamage > 0) fighter.WasHit(finalDamage, animate, amount > 0 ? (float)finalDamage / amount : 1);
        else if (amount > 0) fighter.ShowDodge();
    }

    void TellHealthChange(VellCharacterBattleController fighter, int amount) =>
        World.Notify(OnReceivedDamage, (fighter, amount), static (listener, hit) => listener(hit.fighter, hit.amount));

    Queue<int> OverridesOf(Side attacker) => attacker == Side.Left ? leftDamageOverride : rightDamageOverride;

    void UpdateLeftSideSFX()
    {
        if (!IsPlayerInDanger) LensUtilities.FlushLens(ref LeftPlayerLowHealthLens);
        else if (LeftPlayerLowHealthLens.IsNullOrFinished()) LeftPlayerLowHealthLens = matchSoundManager.CreateLowHpLoop();
    }
}
