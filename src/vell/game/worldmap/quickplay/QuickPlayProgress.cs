/*
 * Holds what one quick play slot offers until the next reset, as a difficulty and indices into the
 * slot's lists. The constructor takes each value from the saved data if it can and draws it
 * otherwise, so it serves both a new day and a restart of the game. QuickPlayManager looks up the
 * battle's parts with the indices, raises Wins after a victory and stores the result of Save.
 */
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>The values that were drawn at random for a slot today, and how often the player has won there.</summary>
public sealed class QuickPlayProgress
{
    const string kWins = "wins", kCharacter = "character", kOneTime = "onetime", kContinuous = "continuous";
    const string kDifficulty = "difficulty", kEnvironment = "environment", kScripting = "scripting";

    /// <param name="savedData">Data from the same day. Missing or invalid values are drawn again.</param>
    public QuickPlayProgress(QuickPlayEncounterScriptable slot, IDataContainer? savedData = null)
    {
        var random = World.Current.Random;
        Wins = savedData?.GetIntValue(kWins) ?? 0;
        CharacterIndex = Read(kCharacter, slot.characterPool?.characters.Count, DrawIndex);
        ContinuousRewardIndex = Read(kContinuous, slot.continuousRewards.Count, _ => DrawRewardIndex(slot.continuousRewards));
        OneTimeRewardIndex = Read(kOneTime, slot.firstTimeRewards.Count, _ => DrawRewardIndex(slot.firstTimeRewards));
        // Drawn even if a difficulty was saved, because it is the default for the next line.
        // Bounds of 10 and 15 give 10 to 14.
        float difficulty = random.Range(slot.minDifficulty, slot.maxDifficulty);
        DifficultyValue = savedData?.GetFloatValue(kDifficulty, difficulty) ?? difficulty;
        EnvironmentIndex = Read(kEnvironment, slot.environmentPool?.environments.Count, DrawIndex);
        CustomScriptingIndex = Read(kScripting, slot.customScripting.Count, DrawIndex);

        // A saved index must still fit the list, which may have changed since. With 3 entries, 2
        // is kept and 3 is drawn again. Without a pool, count is null, the comparison is false and
        // draw gets 0.
        int Read(string key, int? count, Func<int, int> draw) =>
            savedData != null && savedData.TryGetIntValue(key, out int index) && index >= 0 && index < count ? index : draw(count ?? 0);
        int DrawIndex(int count) => random.Range(0, count);
    }

    public int Wins { get; internal set; }
    public int CharacterIndex { get; }

    /// <summary>The reward of the first win.</summary>
    public int OneTimeRewardIndex { get; }

    /// <summary>The reward of each later win.</summary>
    public int ContinuousRewardIndex { get; }
    public float DifficultyValue { get; }
    public int EnvironmentIndex { get; }
    public int CustomScriptingIndex { get; }

    internal MutableDataContainer Save()
    {
        var container = new MutableDataContainer();
        container.SetValue(kWins, (long)Wins);
        container.SetValue(kCharacter, (long)CharacterIndex);
        container.SetValue(kOneTime, (long)OneTimeRewardIndex);
        container.SetValue(kContinuous, (long)ContinuousRewardIndex);
        container.SetValue(kDifficulty, (double)DifficultyValue);
        container.SetValue(kEnvironment, (long)EnvironmentIndex);
        container.SetValue(kScripting, (long)CustomScriptingIndex);
        return container;
    }

    /// <summary>
    /// IndexOf gives -1 if the choice isn't in the list, and Max turns that into 0. For an empty
    /// list, ElementAtOrDefault in QuickPlayManager then finds no reward.
    /// </summary>
    static int DrawRewardIndex(List<QuickPlayFixedRewards> rewards) => Math.Max(0, rewards.IndexOf(WeightedRandom.Choose(rewards)!));
}
