using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Brings the learnt boosts of the player's hero into the battle, each as strong as its slot's level makes it.</summary>
public sealed class HeroBoosts(
    IEncounterInstance combatEncounter, BoostDescriptionService descriptions, GameConstantsScriptable gameConstants,
    IAssetRetrievalService assets, Instantiator instantiator)
{
    public void Create()
    {
        if (combatEncounter.LeftTeam.Characters is not [{ CharacterRecipe: var hero }, ..]) return;
        int slots = Math.Min(hero.Progress.BoostSlots.Count, hero.Representation.CharacterBase.LaunchOptionEquipments.Count);
        for (int slot = 0; slot < slots; slot++)
        {
            var boost = descriptions.DescribeBoost(hero.Representation, hero.Progress, slot);
            if (boost.UnlockState != BoostDescription.UnlockType.IsUnlocked) continue;
            if (assets.LoadAssetFromWeakReference<SceneObject>(boost.CombatLogic) is { } logic)
                Create(logic, PowerOf(boost), hero.Progress.BoostSlots[slot].Current);
        }
    }

    void Create(SceneObject logic, float power, int slotLevel)
    {
        // Weakened before it comes to life.
        var own = Copier.Copy(logic);
        foreach (var effect in own.GetAllInChildren<IBoostEffect>(includeInactive: true)) effect.ApplyPower(power, slotLevel);
        instantiator.Copy(own);
    }

    float PowerOf(BoostDescription boost) =>
        boost.NamedEquipmentProperties is [var property, ..] ? property.Power / (float)gameConstants.MaxBoostPropertyPower : 1;
}
