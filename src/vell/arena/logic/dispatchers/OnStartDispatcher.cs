namespace Vell.Arena;

/// <summary>Runs the responses of its object once, before its first frame.</summary>
public sealed class OnStartDispatcher : Component
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    protected override void Start() => emitter.EmitResponse();
}
