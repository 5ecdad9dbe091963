namespace Vell.Game.WorldMap;

/// <summary>The ids of the dialogues before and after a battle.</summary>
public readonly struct EncounterDialogInformation
{
    public EncounterDialogInformation(
        IReadOnlyList<string> startCombatDialogId, IReadOnlyList<string> winCombatDialogId, IReadOnlyList<string> lostCombatDialogId) =>
        (StartCombatDialogueIds, WinCombatDialogIds, LoseCombatDialogIds) = (startCombatDialogId, winCombatDialogId, lostCombatDialogId);

    /// <summary>
    /// Picks random lines. At the start the player's hero speaks first, then the opponent. After a victory the beaten opponent speaks first, then the
    /// hero. Only the opponent speaks after a defeat, and always if both sides have the same hero.
    /// </summary>
    public EncounterDialogInformation(ICharacterBase? leftCharacterBase, ICharacterBase rightCharacterBase)
    {
        var leftHero = leftCharacterBase?.BaseID == rightCharacterBase.BaseID ? null : leftCharacterBase;
        StartCombatDialogueIds = [.. PickOne(leftHero?.QuickplayBeginDialogueKeys), .. PickOne(rightCharacterBase.QuickplayBeginDialogueKeys)];
        WinCombatDialogIds = [.. PickOne(rightCharacterBase.QuickplayLoseDialogueKeys), .. PickOne(leftHero?.QuickplayWinDialogueKeys)];
        LoseCombatDialogIds = PickOne(rightCharacterBase.QuickplayWinDialogueKeys);
    }

    public IReadOnlyList<string>? StartCombatDialogueIds { get; }
    public IReadOnlyList<string>? WinCombatDialogIds { get; }
    public IReadOnlyList<string>? LoseCombatDialogIds { get; }

    static string[] PickOne(IReadOnlyList<string>? keys) => keys is { Count: > 0 } ? [keys[World.Current.Random.Range(0, keys.Count)]] : [];
}
