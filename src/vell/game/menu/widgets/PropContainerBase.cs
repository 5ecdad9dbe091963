using R3;

namespace Vell.Game.Menu;

/// <summary>A figure that can play animations by name.</summary>
public interface IAnimatableProp
{
    void PlayAnimation(string sequenceId);
}

/// <summary>Holds one figure at a time, and notifies observers when it changes.</summary>
public abstract class PropContainerBase : Component
{
    /// <summary>A figure, and the component of it that plays its animations.</summary>
    public readonly record struct Avatar(SceneObject Object, IAnimatableProp Prop);

    readonly ReactiveProperty<Avatar?> avatar = new(null);

    /// <summary>Emits the current figure and then each new one. Null if there is none.</summary>
    public Observable<IAnimatableProp?> CurrentProp => avatar.Select(static figure => figure?.Prop);

    /// <summary>Replaces the current figure, which is destroyed.</summary>
    public void Activate(Avatar newAvatar)
    {
        if (avatar.Value is { } previous && previous.Object.IsAlive()) previous.Object.Destroy();
        avatar.Value = newAvatar;
    }

    public void Deactivate()
    {
        if (avatar.Value is not { } previous || !previous.Object.IsAlive()) return;
        previous.Object.Destroy();
        avatar.Value = null;
    }

    protected override void Destroyed() => avatar.Dispose();
}
