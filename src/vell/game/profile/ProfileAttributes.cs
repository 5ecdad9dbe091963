using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Profile;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Small things that the account remembers. They show what the server has confirmed; only tutorial flags show at once.</summary>
public sealed class ProfileAttributes(IProfileKeyValueStore keyValueStore, ProfileInterface profileInterface)
{
    MutableDataContainer? tutorialFlags;

    /// <summary>Copied when it is first asked for: this service may be made before the account is known.</summary>
    MutableDataContainer TutorialFlags =>
        tutorialFlags ??= keyValueStore.GetDataContainerValue(VellKeyValueKeys.TutorialMain)?.MutableDeepCopy() ?? new();

    public float TopTierDropRateModifier
    {
        get => keyValueStore.GetFloatValue(VellKeyValueKeys.TopTierDropRateModifier, 1);
        set => profileInterface.SetKeyValue(VellKeyValueKeys.TopTierDropRateModifier, new(value));
    }

    public int NumLootBoxesOpened => keyValueStore.GetIntValue(VellKeyValueKeys.NumLootBoxesOpened);

    public void ResetTopTierDropRateModifier() => TopTierDropRateModifier = 1;

    public List<string> GetPlayPanelButtonsUnlocked() =>
        keyValueStore.GetStringListValue(VellKeyValueKeys.MiscProgressFlags.PlayPanelUnlocked, []);

    /// <summary>Rejected at once when they are unlocked already.</summary>
    public IPromise SetPlayPanelButtonsUnlocked(List<string> buttonIds)
    {
        if (!GetPlayPanelButtonsUnlocked().SequenceEqual(buttonIds))
            return profileInterface.SetKeyValue(VellKeyValueKeys.MiscProgressFlags.PlayPanelUnlocked, new(buttonIds));

        const string unchanged = "No change in play panel button ids. Skipping server request";
        Snitch.Log(unchanged);
        return new Deferred().Reject(new(unchanged));
    }

    public bool HasTutorialFlagSet(string key) => TutorialFlags.GetBoolValue(key);

    public IPromise SetTutorialFlag(string key)
    {
        TutorialFlags.SetValue(key, true);
        return profileInterface.SetKeyValue(VellKeyValueKeys.TutorialMain, new(TutorialFlags.MutableDeepCopy()));
    }
}
