namespace Vell.Framework.Presentation;

/// <summary>A dispatcher that is subscribed to an event while it is initialised and enabled.</summary>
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
