using Kestra.Vantrel.Util.Lenses;
using Stat = Vell.Game.Battle.VellBuffCombatStatAugmentor.Stat;

namespace Vell.Game.Battle;

public sealed partial class VellCombatSystem
{
    /// <summary>The share of its health below which the player's team counts as nearly beaten.</summary>
    const float LowHealth = .2f;

    readonly Queue<int> leftDamageOverride = new(), rightDamageOverride = new();
    Lens? LeftPlayerLowHealthLens;

    /// <summary>What the next hits of that side do, whatever they would have done.</summary>
    public IReadOnlyCollection<int> LeftDamageOverride => Ready().leftDamageOverride;
    public IReadOnlyCollection<int> RightDamageOverride => Ready().rightDamageOverride;

    /// <summary>The player's team is nearly beaten, and the fight goes on.</summary>
    public bool IsPlayerInDanger => !IsDecided && LeftTeamFacade.CombatTeam.TeamHealth.PercentageValue.Current is > 0 and < LowHealth;

    public void SetDamageOverrideForSide(Side side, int amount)
    {
        Initialize();
        OverridesOf(side).Enqueue(amount);
    }

    /// <param name="side">Who is hit.</param>
    /// <param name="animate">Whether the fighter shows that it hurts.</param>
    /// <param name="isBlow">False for what hurts without one: a sting that goes on, a zone, a rule of the bout.</param>
    public void TakeDamage(Side side, int amount, bool animate, bool isBlow = true)
    {
        int final = GetFinalDamage(side, amount, isBlow);
        var fighter = GetCharacterControllerForSide(side);
        // A last shot may still land, but it beats no winner.
        if (!IsDecided) GetTeamFacadeForSide(side).CombatTeam.TeamHealth.RemoveValue(final);
        if (side == Side.Left) UpdateLeftSideSFX();
        ShowHit(fighter, final, amount, animate);
        if (final > 0) TellHealthChange(fighter, final);
    }

    public void RecoverHealth(Side side, int amount)
    {
        // Tiles still fall when the fight is decided; nobody gets up again.
        if (IsDecided) return;
        GetTeamFacadeForSide(side).CombatTeam.TeamHealth.AddValue(amount);
        if (side == Side.Left) UpdateLeftSideSFX();
        if (amount <= 0) return;
        var fighter = GetCharacterControllerForSide(side);
        fighter.WasHealed(amount);
        TellHealthChange(fighter, amount);
    }

    /// <summary>
    /// What a hit on the side does once the attacker's buffs and then those of the defender have changed it, each in their order. Amounts that
    /// they add or take count for blows alone: what hurts every second would count them each time anew, and do many times what it says, or nothing.
    /// </summary>
    public int GetFinalDamage(Side side, int amount, bool isBlow = true)
    {
        Initialize();
        var attacker = side.Opposite();
        if (OverridesOf(attacker).TryDequeue(out int overridden)) return overridden;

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

    /// <param name="amount">What the blow would have done without buffs.</param>
    static void ShowHit(VellCharacterBattleController fighter, int final, int amount, bool animate)
    {
        if (final > 0) fighter.WasHit(final, animate, amount > 0 ? (float)final / amount : 1);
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
