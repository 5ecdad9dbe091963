using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of its object each time it is enabled.</summary>
public class DispatcherOnEnable : VantrelInitializableBehaviour
{
    [Inject] readonly ActionResponseEmitter emitter = null!;

    /// <summary>The total number of runs each time: 1 means once.</summary>
    [Authored] int numberOfRepititions = 1;

    protected override void InitializedThenEnabled()
    {
        for (int i = 0; i < numberOfRepititions; i++) emitter.EmitResponse();
    }
}
