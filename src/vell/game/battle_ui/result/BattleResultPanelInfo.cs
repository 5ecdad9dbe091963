using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>What only winners see, or only losers: the player's hero with the first alien of those who won.</summary>
public sealed class BattleResultPanelInfo : Component
{
    [Authored] internal bool isVictory;
    [Authored] internal SkeletonGraphic hero = null!, alien = null!;

    public void Show(IEncounterInstance encounter)
    {
        var winners = isVictory ? encounter.LeftTeam : encounter.RightTeam;
        if (encounter.LeftTeam.Characters is [var leader, ..]) Pose(hero, leader.CharacterRecipe.Representation.CharacterBase.BaseID, isVictory);
        Pose(alien, winners.Aliens[0].Representation.AlienBase.BaseID, isHappy: true);
    }

    void Pose(SkeletonGraphic figure, string id, bool isHappy)
    {
        figure.Data = World.Resources.Load<SkeletonData>("fighters/" + id);
        figure.Player.Play(isHappy ? "win" : "lose", loop: isHappy);
    }
}
