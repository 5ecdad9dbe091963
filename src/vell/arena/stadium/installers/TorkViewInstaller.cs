namespace Vell.Arena;

/// <summary>Binds the parts of a view, so that they find each other.</summary>
public abstract class TorkViewInstaller : InstallerComponent
{
    /// <summary>Null to let a timeline stay at its end.</summary>
    protected virtual TimelineWrap? WrapMode => null;

    public override void InstallBindings()
    {
        BindIfFound<ILeftTorkParent>();
        BindIfFound<IRightTorkParent>();
        BindIfFound<TorkActivatableView>();
        Container.Bind<TimelineSequencer>().ToInstance(Object.GetInChildren<TimelineSequencer>(includeInactive: true) ?? Object.Add<TimelineSequencer>());
        BindAll<IBoutViewLifetimeListener>();
        BindAll<IBoutViewCombatEffectListener>();
        Container.Bind<TimelineSequencer.Config>().ToInstance(new() { StopOnAwake = true, WrapMode = WrapMode });
        Container.Bind<ITimelineReferenceBinder>().ToInstance(new TimelineTrackBinder(GetOwnTracks()));
    }

    protected void BindIfFound<T>() where T : class
    {
        if (Object.GetInChildren<T>(includeInactive: true) is { } part) Container.Bind<T>().ToInstance(part);
    }

    void BindAll<T>() where T : class
    {
        foreach (var part in Object.GetAllInChildren<T>(includeInactive: true)) Container.Bind<T>().ToInstance(part);
    }

    /// <summary>Returns the types of tracks that control parts of the view, each with the part that it controls.</summary>
    IEnumerable<(Type, object)> GetOwnTracks()
    {
        yield return (typeof(RiderPoseTrack), Object.Get<TorkActivatableView>()!);
        if (Object.GetInChildren<TorkBattleLine>(includeInactive: true) is { } battleLine) yield return (typeof(BattleLinePositionTrack), battleLine);
        if (Object.Get<Animator>() is { } animator) yield return (typeof(AnimationTrack), animator);
    }
}
