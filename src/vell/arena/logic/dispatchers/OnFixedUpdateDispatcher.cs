namespace Vell.Arena;

/// <summary>Runs the responses of its object in every fixed step.</summary>
public sealed class OnFixedUpdateDispatcher : Component
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    protected override void FixedFrame() => emitter.EmitResponse();
}
