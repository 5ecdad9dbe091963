using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

/// <summary>Something that the tutorial waits for the player to do, with the requests ("begs") that screens show in the meantime.</summary>
/// <remarks>If a <see cref="SaveID"/> is authored, the account stores that the requirement was satisfied once, and it stays satisfied.</remarks>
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

    /// <summary>For testers: satisfies the requirement, unless it is satisfied already.</summary>
    public IPromise ForceSatisfy() => isSatisfied.Current ? new Deferred().Resolve() : DoSatisfy().Always(UpdateSatisfaction);

    /// <summary>Does what the player is asked to do, for <see cref="ForceSatisfy"/>. <see cref="SetSatisfied()"/> only records that it was done.</summary>
    protected abstract IPromise DoSatisfy();

    /// <summary>Returns the request of exactly this type, or null.</summary>
    public T? GetBeg<T>() where T : TutorialBeg => (T?)begs.Find(static beg => beg.GetType() == typeof(T));
    public List<TutorialBeg> GetAllActiveBegs() => [.. begs];

    /// <summary>Adds a request, which replaces any other of the same type.</summary>
    protected void AddBeg(TutorialBeg beg)
    {
        int existingIndex = begs.FindIndex(other => other.GetType() == beg.GetType());
        if (existingIndex < 0) begs.Add(beg);
        else begs[existingIndex] = beg;
    }

    /// <summary>
    /// Must be called at the end of every derived constructor. If the account has stored that the requirement was satisfied, it is satisfied at
    /// once.
    /// </summary>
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

    /// <summary>The account keeps its record that the requirement was satisfied once.</summary>
    protected void SetUnsatisfied() => isSatisfied.UpdateValue(false);

    protected void SetSatisfied(bool isSatisfied)
    {
        if (isSatisfied) SetSatisfied();
        else SetUnsatisfied();
    }
}
