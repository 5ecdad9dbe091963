namespace Vell.Framework.Presentation;

/// <summary>A dispatcher that listens to something while it is enabled, from its initialisation on.</summary>
public abstract class ListeningDispatcher : BaseDispatcher
{
    protected abstract void Subscribe();
    protected abstract void Unsubscribe();

    protected override void InitializedThenEnabled() => Subscribe();

    protected override void Deactivated()
    {
        if (HasStarted) Unsubscribe();
    }
}
