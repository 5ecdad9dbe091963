using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

/// <summary>One thing that the tutorial waits for the player to do, with what screens show meanwhile.</summary>
/// <remarks>What was done once stays done for the account, where a name to remember it by is authored.</remarks>
public abstract class TutorialRequirement(ITutorialRequirementDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel)
{
    readonly List<TutorialBeg> begs = [];
    readonly DiscernibleStruct<bool> isSatisfied = new(false), isAvailable = new(false);

    public IDiscernibleValue<bool> IsAvailable => isAvailable;
    public IDiscernibleValue<bool> IsSatisfied => isSatisfied;
    public bool IsSufficientForPhaseCompletion { get; } = descriptor.IsSufficientForPhaseCompletion;
    public string SaveID { get; } = descriptor.SaveID;

    public virtual void UpdateAvailable() { }
    public virtual void UpdateSatisfaction() { }

    /// <summary>For testers: does by itself what the player should do.</summary>
    public IPromise ForceSatisfy() => isSatisfied.Current ? new Deferred().Resolve() : DoSatisfy().Always(UpdateSatisfaction);

    protected abstract IPromise DoSatisfy();

    /// <summary>Of exactly this kind.</summary>
    public T? GetBeg<T>() where T : TutorialBeg => (T?)begs.Find(static beg => beg.GetType() == typeof(T));
    public List<TutorialBeg> GetAllActiveBegs() => [.. begs];

    /// <summary>Takes the place of one of the same kind.</summary>
    protected void AddBeg(TutorialBeg beg)
    {
        int same = begs.FindIndex(other => other.GetType() == beg.GetType());
        if (same < 0) begs.Add(beg);
        else begs[same] = beg;
    }

    /// <summary>Every kind ends its constructor with this: only then is it ready to be satisfied by what the account remembers.</summary>
    protected void SetAvailable()
    {
        isAvailable.UpdateValue(true);
        if (profileAttributes.HasTutorialFlagSet(SaveID)) SetSatisfied();
    }

    protected void SetUnavailable() => isAvailable.UpdateValue(false);

    protected void SetSatisfied()
    {
        isSatisfied.UpdateValue(true);
        if (SaveID.Length > 0 && !profileAttributes.HasTutorialFlagSet(SaveID))
            syncPanel.RequestPanelForPromise(profileAttributes.SetTutorialFlag(SaveID));
    }

    /// <summary>The account still remembers that it was done once.</summary>
    protected void SetUnsatisfied() => isSatisfied.UpdateValue(false);

    protected void SetSatisfied(bool isTrue)
    {
        if (isTrue) SetSatisfied();
        else SetUnsatisfied();
    }
}
