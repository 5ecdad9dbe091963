using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>The portrait beside a team's health. It shows the active alien, or the player's hero until the first alien has entered.</summary>
public sealed class TeamPortrait : VantrelInitializableBehaviour
{
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;

    [Authored] public Side side;
    [Authored] public RawImage picture = null!;

    protected override void Initialized()
    {
        characterBattleManager.OnCharacterSwitch += ShowFighter;
        var team = side == Side.Left ? encounterInstance.LeftTeam : encounterInstance.RightTeam;
        if (side == Side.Left && team.Characters is [var hero, ..]) Show(hero.CharacterRecipe.Representation.CharacterBase.ComplexWeakAsset);
        else if (team.Aliens.Count > 0) Show(team.Aliens[0]);
    }

    protected override void Destroyed() => characterBattleManager.OnCharacterSwitch -= ShowFighter;

    void ShowFighter(Side switchedSide, int index)
    {
        if (switchedSide != side) return;
        // The hero's portrait stays until the player's first alien has entered.
        bool showsHero = side == Side.Left && !characterBattleManager.LeftActive;
        if (!showsHero) Show((side == Side.Left ? encounterInstance.LeftTeam : encounterInstance.RightTeam).Aliens[index]);
    }

    void Show(AlienInstanceRecipe alien) =>
        Show(alien.Representation.AlienBase.GetArchetypeBadge(alien.Progress.ArchetypeId.Current!));

    void Show(IWeakAssetReference? figure) => Show(picture, figure, facesLeft: side == Side.Right);

    /// <summary>Shows the portrait of a figure. Portraits are drawn facing right; the enemy's is mirrored, so that it faces the player.</summary>
    public static void Show(RawImage picture, IWeakAssetReference? figure, bool facesLeft)
    {
        var resources = picture.World.Resources;
        if (figure == null || !AssetRetrievalService.TryGetResourcesFriendlyPath(figure, out string? path)) return;
        // Some figures are a folder of body parts with a portrait, others are a single picture.
        if ((resources.TryLoad<Sprite>(path + "/portrait") ?? resources.TryLoad<Sprite>(path)) is not { } face) return;
        var (min, max) = (face.UvMin, face.UvMax);
        if (facesLeft) (min.X, max.X) = (max.X, min.X);
        (picture.Texture, picture.UvRect) = (face.Texture, new(min.X, 1 - max.Y, max.X - min.X, max.Y - min.Y));
    }
}
