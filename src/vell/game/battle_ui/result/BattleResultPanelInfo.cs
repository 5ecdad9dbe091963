using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>The part of the result panel that only winners or only losers see: the player's hero with the alien that has won.</summary>
public sealed class BattleResultPanelInfo : Component
{
    internal const string ComfortingTip = "tip_07";

    [Authored] internal bool isVictory;
    [Authored] internal SkeletonGraphic hero = null!, alien = null!;

    /// <summary>Null for winners.</summary>
    [Authored] internal LocalizedText? tip;

    /// <summary>Null if the panel is shown without a battle, for testers.</summary>
    [InjectOptional] readonly VellCharacterBattleManager? fighters;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly PreferenceManager preferences = null!;

    public void Show(IEncounterInstance encounter)
    {
        Pose(hero, LeaderFigure.RigOf(encounter.LeftTeam, assets), isVictory);
        var winner = isVictory ? encounter.LeftTeam.Aliens[fighters?.LeftIndex ?? 0] : encounter.RightTeam.Aliens[fighters?.RightIndex ?? 0];
        Pose(alien, assets.LoadAssetFromWeakReference<SkeletonData>(winner.Representation.AlienBase.AlienSkeletonUIAsset.SkeletonData), isHappy: true);
        if (tip == null) return;
        tip.localizedID = GetTip(preferences.Defeats++);
        preferences.SavePreferences();
    }

    /// <summary>Returns the text for a defeat: first a comforting one, then a tip after each further defeat.</summary>
    string GetTip(int defeats)
    {
        string[] tips = [ComfortingTip, .. gameConstants.LocalizedTips.LocalizedIDs.Where(static tip => tip != ComfortingTip)];
        return tips[defeats % tips.Length];
    }

    static void Pose(SkeletonGraphic figure, SkeletonData? rig, bool isHappy)
    {
        figure.Data = rig;
        figure.Playback.Play(isHappy ? "win" : "lose", loop: isHappy);
    }
}
