namespace Vell.Game.WorldMap;

/// <summary>What is said before and after a battle, as keys of dialogues.</summary>
public readonly struct EncounterDialogInformation
{
    public EncounterDialogInformation(
        IReadOnlyList<string> startCombatDialogId, IReadOnlyList<string> winCombatDialogId, IReadOnlyList<string> lostCombatDialogId) =>
        (StartCombatDialogueIds, WinCombatDialogIds, LoseCombatDialogIds) = (startCombatDialogId, winCombatDialogId, lostCombatDialogId);

    /// <summary>
    /// Lines by chance. The player's hero opens and the other answers; the beaten one speaks before the winner, but a winning opponent alone.
    /// Against oneself only the opponent speaks.
    /// </summary>
    public EncounterDialogInformation(ICharacterBase? leftCharacterBase, ICharacterBase rightCharacterBase)
    {
        var left = leftCharacterBase?.BaseID == rightCharacterBase.BaseID ? null : leftCharacterBase;
        StartCombatDialogueIds = [.. OneOf(left?.QuickplayBeginDialogueKeys), .. OneOf(rightCharacterBase.QuickplayBeginDialogueKeys)];
        WinCombatDialogIds = [.. OneOf(rightCharacterBase.QuickplayLoseDialogueKeys), .. OneOf(left?.QuickplayWinDialogueKeys)];
        LoseCombatDialogIds = OneOf(rightCharacterBase.QuickplayWinDialogueKeys);
    }

    public IReadOnlyList<string>? StartCombatDialogueIds { get; }
    public IReadOnlyList<string>? WinCombatDialogIds { get; }
    public IReadOnlyList<string>? LoseCombatDialogIds { get; }

    static string[] OneOf(IReadOnlyList<string>? keys) => keys is { Count: > 0 } ? [keys[World.Current.Random.Range(0, keys.Count)]] : [];
}
