using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Profile;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Small values that are stored with the account. They show what the server has confirmed, except for tutorial flags, which change at once.</summary>
public sealed class ProfileAttributes(IProfileKeyValueStore keyValueStore, ProfileInterface profileInterface)
{
    MutableDataContainer? tutorialFlags;

    /// <summary>Copied at first use, because this service may be created before the account is known.</summary>
    MutableDataContainer TutorialFlags =>
        tutorialFlags ??= keyValueStore.GetDataContainerValue(VellKeyValueKeys.TutorialMain)?.MutableDeepCopy() ?? new();

    /// <summary>Has no effect at present: crystals ignore it.</summary>
    public float TopTierDropRateModifier
    {
        get => keyValueStore.GetFloatValue(VellKeyValueKeys.TopTierDropRateModifier, 1);
        set => profileInterface.SetKeyValue(VellKeyValueKeys.TopTierDropRateModifier, new(value));
    }

    public int NumLootBoxesOpened => keyValueStore.GetIntValue(VellKeyValueKeys.NumLootBoxesOpened);

    public void ResetTopTierDropRateModifier() => TopTierDropRateModifier = 1;

    public List<string> GetPlayPanelButtonsUnlocked() =>
        keyValueStore.GetStringListValue(VellKeyValueKeys.MiscProgressFlags.PlayPanelUnlocked, []);

    /// <summary>Rejected at once if exactly these buttons are unlocked already.</summary>
    public IPromise SetPlayPanelButtonsUnlocked(List<string> buttonIds)
    {
        if (!GetPlayPanelButtonsUnlocked().SequenceEqual(buttonIds))
            return profileInterface.SetKeyValue(VellKeyValueKeys.MiscProgressFlags.PlayPanelUnlocked, new(buttonIds));

        const string message = "No change in play panel button ids. Skipping server request";
        Snitch.Log(message);
        return new Deferred().Reject(new(message));
    }

    public bool HasTutorialFlagSet(string key) => TutorialFlags.GetBoolValue(key);

    public IPromise SetTutorialFlag(string key)
    {
        TutorialFlags.SetValue(key, true);
        return profileInterface.SetKeyValue(VellKeyValueKeys.TutorialMain, new(TutorialFlags.MutableDeepCopy()));
    }
}
