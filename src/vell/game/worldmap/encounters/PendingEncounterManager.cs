namespace Vell.Game.WorldMap;

public delegate void EncounterInstanceSetDelegate(IEncounterInstance instance);

public delegate void EncounterInstanceResolvedDelegate(IEncounterInstance instance, EncounterResult result);

public delegate void EncounterInstanceRejectedDelegate(IEncounterInstance instance);

/// <summary>
/// Carries the next battle into the battle scene. It has let go of a battle before anybody hears how that one ended, so that listeners may
/// set the next.
/// </summary>
public sealed class PendingEncounterManager
{
    public event EncounterInstanceSetDelegate? OnEncounterInstanceSet;
    public event EncounterInstanceResolvedDelegate? OnEncounterInstanceResolved;
    public event EncounterInstanceRejectedDelegate? OnEncounterInstanceRejected;

    public IEncounterInstance? PendingEncounter { get; private set; }

    /// <summary>Gives up the battle that was to come before.</summary>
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

    /// <summary>Somebody who heard that it was set may have set another one already.</summary>
    void ClearPending(IEncounterInstance settled)
    {
        if (PendingEncounter == settled) PendingEncounter = null;
    }
}
