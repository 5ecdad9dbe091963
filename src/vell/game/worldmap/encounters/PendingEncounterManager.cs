namespace Vell.Game.WorldMap;

public delegate void EncounterInstanceSetDelegate(IEncounterInstance instance);

public delegate void EncounterInstanceResolvedDelegate(IEncounterInstance instance, EncounterResult result);

public delegate void EncounterInstanceRejectedDelegate(IEncounterInstance instance);

/// <summary>
/// Carries the next battle into the battle scene. Clears the pending battle before it reports the result, so that event handlers may set the next one.
/// </summary>
public sealed class PendingEncounterManager
{
    public event EncounterInstanceSetDelegate? OnEncounterInstanceSet;
    public event EncounterInstanceResolvedDelegate? OnEncounterInstanceResolved;
    public event EncounterInstanceRejectedDelegate? OnEncounterInstanceRejected;

    public IEncounterInstance? PendingEncounter { get; private set; }

    /// <summary>Abandons the battle that was pending before.</summary>
    public void SetPendingEncounter(IEncounterInstance encounterInstance)
    {
        PendingEncounter?.Reject();
        if (!encounterInstance.CompletionPromise.IsPending())
        {
            Snitch.LogError("Tried to set pending encounter that is already resolved or rejected.");
            PendingEncounter = null;
            return;
        }
        PendingEncounter = encounterInstance;
        OnEncounterInstanceSet?.Invoke(encounterInstance);
        encounterInstance.CompletionPromise
            .Fail(_ =>
            {
                ClearPending(encounterInstance);
                OnEncounterInstanceRejected?.Invoke(encounterInstance);
            })
            .Done(result =>
            {
                ClearPending(encounterInstance);
                OnEncounterInstanceResolved?.Invoke(encounterInstance, result);
            });
    }

    /// <summary>A handler of <see cref="OnEncounterInstanceSet"/> may have set another battle already.</summary>
    void ClearPending(IEncounterInstance encounter)
    {
        if (PendingEncounter == encounter) PendingEncounter = null;
    }
}
