using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Creates the effects of the unlocked boosts of the player's hero at the start of a battle, each as strong as the level of its slot.
/// </summary>
public sealed class HeroBoosts(
    IEncounterInstance combatEncounter, BoostDescriptionService descriptions, GameConstantsScriptable gameConstants,
    IAssetRetrievalService assets, Instantiator instantiator)
{
    public void Create()
    {
        if (combatEncounter.LeftTeam.Characters is not [{ CharacterRecipe: var hero }, ..]) return;
        // A hero's launch option equipments are its boosts, one for each slot.
        int slots = Math.Min(hero.Progress.BoostSlots.Count, hero.Representation.CharacterBase.LaunchOptionEquipments.Count);
        for (int slot = 0; slot < slots; slot++)
        {
            var boost = descriptions.DescribeBoost(hero.Representation, hero.Progress, slot);
            if (boost.UnlockState != BoostDescription.UnlockType.IsUnlocked) continue;
            if (assets.LoadAssetFromWeakReference<SceneObject>(boost.CombatLogic) is { } logic)
                Create(logic, GetRelativePower(boost), hero.Progress.BoostSlots[slot].Current);
        }
    }

    void Create(SceneObject logic, float power, int slotLevel)
    {
        // Applies the power to a copy of the template before it is instantiated, because components may read their values as soon as they are created.
        var copy = Copier.Copy(logic);
        foreach (var effect in copy.GetAllInChildren<IBoostEffect>(includeInactive: true)) effect.ApplyPower(power, slotLevel);
        instantiator.Copy(copy);
    }

    /// <summary>Returns the boost's power as a share of the greatest possible power, between 0 and 1.</summary>
    float GetRelativePower(BoostDescription boost) =>
        boost.NamedEquipmentProperties is [var property, ..] ? property.Power / (float)gameConstants.MaxBoostPropertyPower : 1;
}
