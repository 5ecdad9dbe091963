/*
 * Turns the result of a finished battle into the number of times a challenge's condition was met.
 * TimesRequirementFulfilled first tests the conditions on the whole battle, and a single failure
 * gives 0. It then returns 1, or the number of bouts that IsCounted accepts. A value that is
 * paired with a RequireSpecific flag has no effect while that flag is off.
 */
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Game.LiveEvents;

/// <summary>Counts battles, or the bouts of each battle. The player's team is on the left. An empty list allows everything.</summary>
public sealed class ChallengeBattleRequirements : ChallengeRequirements
{
    public bool RequirePlayerWin = true;
    public bool RequireSpecificGamemode;
    public GameMode GameMode;
    public bool RequireSpecificMapNode;
    public List<WorldMapNodeUrl> ValidMapUrls = [];
    public bool RequireSpecificPlayerCharacter;
    public string PlayerCharacterBaseId = "";
    public bool RequireSpecificOpponentCharacter;
    public string OpponentCharacterBaseId = "";

    /// <summary>The score that the player's team must reach. Only matches in the arena have a score.</summary>
    public int PointsRequired;

    /// <summary>Whether to count bouts. Otherwise a whole battle counts once.</summary>
    public bool RequireBout = true;
    /// <summary>
    /// This and the bout conditions below are read only if RequireBout is set.
    /// </summary>
    public bool RequirePlayerWinBout = true;
    public bool CountsOncePerMatch;
    public bool RequireSpecificBoutResult;
    public BoutResult BoutFinishResult;
    public bool RequireSpecificPlayerTork;
    public List<TorkRequirement> ValidPlayerTorks = [];
    public bool RequireSpecificOpponentTork;
    public List<TorkRequirement> ValidOpponentTorks = [];

    public override int TimesRequirementFulfilled(ChallengeInformation challengeInformation)
    {
        if (challengeInformation is not ChallengeCombatInformation { matchSummary: var match, encounterInstance: var encounter }) return 0;
        // The score is checked even if no win is required, as && binds more tightly than ||.
        if (RequirePlayerWin && !match.PlayerWon || match.LeftPoints < PointsRequired) return 0;
        if (RequireSpecificGamemode && encounter.EncounterSource.GameMode != GameMode) return 0;
        if (RequireSpecificMapNode && ValidMapUrls.Count > 0 && !IsAtValidNode(encounter.EncounterSource)) return 0;
        if (RequireSpecificPlayerCharacter && !HasCharacter(encounter.LeftTeam, PlayerCharacterBaseId)) return 0;
        if (RequireSpecificOpponentCharacter && !HasCharacter(encounter.RightTeam, OpponentCharacterBaseId)) return 0;
        if (!RequireBout) return 1;
        int bouts = match.AllBouts.Count(IsCounted);
        // Three accepted bouts give 3, or 1 if CountsOncePerMatch is set. No accepted bout gives 0
        // either way.
        return CountsOncePerMatch ? Math.Min(bouts, 1) : bouts;
    }

    public bool CheckTorkRequirement(TorkRequirement torkRequirement, ITorkDataInfo torkDataInfo) => torkRequirement.Accepts(torkDataInfo);

    /// <summary>
    /// The conditions must all hold for the same bout, so an accepted left tork has to have met an
    /// accepted right one.
    /// </summary>
    bool IsCounted(TorkCombatBoutSummary bout) => (!RequirePlayerWinBout || bout.LeftWon)
        && (!RequireSpecificBoutResult || bout.FinishType == BoutFinishResult)
        && (!RequireSpecificPlayerTork || AnyAccepts(ValidPlayerTorks, bout.LeftTork))
        && (!RequireSpecificOpponentTork || AnyAccepts(ValidOpponentTorks, bout.RightTork));

    /// <param name="tork">Null if the alien is unknown.</param>
    bool AnyAccepts(List<TorkRequirement> requirements, ITorkDataInfo? tork) =>
        requirements.Count == 0 || tork != null && requirements.Exists(each => CheckTorkRequirement(each, tork));

    /// <summary>
    /// Encounters from other sources fail. The url is built anew here, so Contains can find it only
    /// if WorldMapNodeUrl compares by value.
    /// </summary>
    bool IsAtValidNode(IEncounterSource source) =>
        source is WorldMapEncounterSource node && ValidMapUrls.Contains(new(node.MapId, node.ZoneId, node.NodeId));

    /// <summary>
    /// One hero with this base id anywhere in the team is enough.
    /// </summary>
    static bool HasCharacter(EncounterTeam team, string baseId) =>
        team.Characters.Exists(hero => hero.CharacterRecipe.Representation.CharacterBase.BaseID == baseId);
}
