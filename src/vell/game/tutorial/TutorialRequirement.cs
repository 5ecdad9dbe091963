using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Tutorial;

/// <summary>One thing that the tutorial waits for the player to do, with what screens show meanwhile.</summary>
public abstract class TutorialRequirement
{
    readonly List<TutorialBeg> begs = [];
    readonly DiscernibleStruct<bool> isSatisfied = new(false), isAvailable = new(false);

    public IDiscernibleValue<bool> IsAvailable => isAvailable;
    public IDiscernibleValue<bool> IsSatisfied => isSatisfied;
    public bool IsSufficientForPhaseCompletion { get; init; }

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

    protected void SetAvailable(bool isTrue) => isAvailable.UpdateValue(isTrue);
    protected void SetSatisfied(bool isTrue) => isSatisfied.UpdateValue(isTrue);
}
