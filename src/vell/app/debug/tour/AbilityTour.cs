/*
 * Goes through the duel's aliens and photographs each ability the first time that it turns up. Run
 * chooses alien, side and ability, and Photograph uses the ability and takes pictures until
 * shortly after it has ended. Nothing is chosen before the duel has begun.
 */
using System.Collections;
using Vell.Game.Battle;

namespace Vell.App.Debug;

/// <summary>
/// Uses every ability of every alien, from alternating sides, and takes a series of pictures of each.
/// As this takes minutes, it only runs when its scene is asked for: <c>./play --scene abilities --tour FOLDER</c>.
/// </summary>
static class AbilityTour
{
    // In seconds.
    const float PictureInterval = .2f, EntranceTime = 2.5f, RestTime = .6f, TimeAfterAbility = .5f;

    /// <summary>
    /// The limit of 1800 seconds gives the whole tour half an hour.
    /// </summary>
    public static TourStop Stop { get; } = new(DuelScene.AbilitiesName, Run) { TimeoutSeconds = 1800, OnlyWhenAsked = true };

    static IEnumerator Run(Scene scene, ScreenPhotos photos)
    {
        var duel = scene.Find<Duel>()!;
        yield return new WaitUntil(() => duel.HasBegun);
        yield return new WaitSeconds(2);
        // The side is kept from one alien to the next: after three abilities used from left, right
        // and left, the next alien begins on the right.
        var (side, shownAbilities) = (Side.Left, new HashSet<VellAbilityScriptable>());
        for (int alienIndex = 0; alienIndex < duel.Aliens.Count; alienIndex++)
        {
            // Add returns false for an ability that an earlier alien has shown, which drops it
            // here. The array runs this filter just once; a lazy query would find nothing new when
            // read again.
            VellAbilityScriptable[] abilities = [.. AbilitiesOf(duel.Aliens[alienIndex]).Where(shownAbilities.Add)];
            if (abilities.Length == 0) continue;
            // Both sides get the same alien, because either may have to use the next ability.
            duel.ChooseAlien(Side.Left, alienIndex);
            duel.ChooseAlien(Side.Right, alienIndex);
            yield return new WaitSeconds(EntranceTime);
            foreach (var ability in abilities)
            {
                duel.RestoreTeams();
                yield return new WaitSeconds(RestTime);
                yield return Photograph(duel, side, ability, photos);
                side = side.Opposite();
            }
        }
    }

    /// <summary>
    /// Joins the abilities of all archetypes, each with its entrance ability last if it has one.
    /// Repetitions are left in, as Run filters them.
    /// </summary>
    static IEnumerable<VellAbilityScriptable> AbilitiesOf(AlienInstanceRecipe alien) =>
        ((AlienBaseScriptable)alien.Representation.AlienBase).AlienArchetypes.Select(static archetype => archetype.AbilityStructure)
        .SelectMany(static structure => structure.OnTransformAbility is { } entranceAbility ? structure.AbilityEquipment.Append(entranceAbility) : structure.AbilityEquipment);

    static IEnumerator Photograph(Duel duel, Side side, VellAbilityScriptable ability, ScreenPhotos photos)
    {
        var runningAbility = duel.UseAbility(side, ability);
        // MaxValue means that the ability is still running.
        float begin = duel.World.Time.Now, end = float.MaxValue;
        for (int i = 0; duel.World.Time.Now < end; i++)
        {
            // Counted from the beginning, not from the last picture, so the time that pictures
            // take doesn't add up: the fifth is due after 1 second.
            yield return new WaitUntil(() => duel.World.Time.Now >= begin + (i + 1) * PictureInterval);
            yield return photos.Take($"{ability.AssetName}_{i:00}");
            // Sets the end only once, or it would move on with every picture. If the ability is
            // found finished at 1.0, the end is 1.5, and pictures due at 1.2, 1.4 and 1.6 still
            // follow.
            if (!runningAbility.IsAlive() && end == float.MaxValue) end = duel.World.Time.Now + TimeAfterAbility;
        }
    }
}
