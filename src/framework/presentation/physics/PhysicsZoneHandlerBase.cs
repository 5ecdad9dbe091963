using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util;

/// <summary>Something touches a zone; the promise resolves when it has left.</summary>
public sealed class PhysicsZoneHandlerEventInfo<T>(T obj, IPromise promise)
{
    public IPromise ContactPromise { get; } = promise;
    public T Object { get; } = obj;
}

/// <summary>
/// Knows what touches the collider beside it. A thing with several colliders is there until the last of them has left; departures are
/// settled after each physics step.
/// </summary>
public abstract class PhysicsZoneHandlerBase<TCollider, TCollision, TObject> : Component
    where TCollider : Component where TCollision : class where TObject : class
{
    readonly List<ObjectContactInfo> Touching = [];
    readonly List<ContactInfo> TouchingByCollider = [];
    readonly Queue<Deferred> ToResolve = new();
    Routine? UpdateSequence;

    public delegate void PhysicsZoneEventHandler(PhysicsZoneHandlerEventInfo<TObject> info);
    public delegate void PhysicsZoneCollisionEventHandler(PhysicsZoneHandlerEventInfo<TObject> info, TCollision? collision);

    public event PhysicsZoneEventHandler? OnPlayerEnteredZone;

    /// <summary>The same moment, with what is known of the contact.</summary>
    public event PhysicsZoneCollisionEventHandler? OnCollisionBegin;

    sealed class ContactInfo(TCollider collider)
    {
        public readonly TCollider Collider = collider;

        /// <summary>Null: the collider belongs to nothing of interest, or that has left.</summary>
        public ObjectContactInfo? CorrelatedObject;
        public TCollision? LatestPayload;
        public bool Leaving;
    }

    sealed class ObjectContactInfo(TObject obj)
    {
        public readonly TObject Object = obj;
        public readonly Deferred Deferred = new();
    }

    /// <summary>True when something new began to touch, and again each time that the same collider is reported.</summary>
    public bool Entered(TCollider p, TCollision? payload)
    {
        if (!IsActiveAndEnabled) return false;
        if (FindContact(p) is { } known)
        {
            known.LatestPayload = payload;
            return known.CorrelatedObject != null;
        }

        var contact = new ContactInfo(p) { LatestPayload = payload };
        bool isNew = false;
        if (ObjectForCollider(p) is { } obj)
        {
            contact.CorrelatedObject = Touching.Find(info => info.Object == obj);
            isNew = contact.CorrelatedObject == null;
            if (isNew) Touching.Add(contact.CorrelatedObject = new(obj));
        }
        TouchingByCollider.Add(contact);
        if (UpdateSequence == null) StartRoutine(ref UpdateSequence, CheckAfterSteps());
        if (!isNew) return false;

        var info = new PhysicsZoneHandlerEventInfo<TObject>(contact.CorrelatedObject!.Object, contact.CorrelatedObject.Deferred);
        OnPlayerEnteredZone?.Invoke(info);
        OnCollisionBegin?.Invoke(info, payload);
        return true;
    }

    public void Exited(TCollider p)
    {
        if (!IsActiveAndEnabled) return;
        if (FindContact(p) is { } contact) contact.Leaving = true;
        else
            Snitch.LogWarning($"Received exit event for collider in gameobject '{p.Name}', but it did not currently exist in the data structure "
                + $"of PhysicsContactListener '{Name}'");
    }

    /// <summary>What the collider belongs to, if it touches.</summary>
    public TObject? PlayerIsTouching(TCollider collider)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        return FindContact(collider)?.CorrelatedObject?.Object;
    }

    public bool PlayerIsTouching(TObject obj)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        return Touching.Exists(info => info.Object == obj);
    }

    /// <summary>Replaces the list's contents by what is known of the thing's contacts, in the order of their arrival.</summary>
    public void ListCollisionInfo(TObject obj, ICollection<TCollision> toPopulate)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        toPopulate.Clear();
        foreach (var contact in TouchingByCollider)
            if (contact.CorrelatedObject?.Object == obj && contact.LatestPayload != null) toPopulate.Add(contact.LatestPayload);
    }

    /// <summary>Replaces the list's contents by everything that touches, in the order of arrival.</summary>
    public void ListPlayersTouching(ICollection<TObject> toPopulate)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        toPopulate.Clear();
        foreach (var info in Touching) toPopulate.Add(info.Object);
    }

    protected abstract TObject? ObjectForCollider(TCollider collider);

    /// <summary>For physics that don't tell when a contact ends.</summary>
    protected virtual bool ShouldTerminateContact(TCollider contactCollider, TCollider ownCollider) => false;

    protected override void Deactivated()
    {
        StopRoutine(UpdateSequence);
        UpdateSequence = null;
        TouchingByCollider.Clear();
        PurgeDepartedObjects(checkForDestroyedColliders: false);
    }

    ContactInfo? FindContact(TCollider collider) => TouchingByCollider.FindLast(contact => contact.Collider == collider);

    IEnumerator CheckAfterSteps()
    {
        var own = Get<TCollider>();
        while (TouchingByCollider.Count > 0)
        {
            yield return WaitForFixedStep.Instance;
            TouchingByCollider.RemoveAll(contact =>
                contact.Leaving || !contact.Collider.IsAlive() || own != null && ShouldTerminateContact(contact.Collider, own));
            PurgeDepartedObjects(checkForDestroyedColliders: false);
        }
        UpdateSequence = null;
    }

    void PurgeDepartedObjects(bool checkForDestroyedColliders)
    {
        if (checkForDestroyedColliders)
            TouchingByCollider.RemoveAll(contact => !contact.Collider.IsAlive() || !contact.Collider.Object.IsActiveInHierarchy);
        for (int i = Touching.Count - 1; i >= 0; i--)
        {
            var info = Touching[i];
            if (info.Object.IsAlive() && TouchingByCollider.Exists(contact => contact.CorrelatedObject == info)) continue;
            info.Deferred.DebugObject = info.Object;
            Touching.RemoveAt(i);
            foreach (var contact in TouchingByCollider)
                if (contact.CorrelatedObject == info) contact.CorrelatedObject = null;
            ToResolve.Enqueue(info.Deferred);
        }
        // Last, since whoever is told may ask this zone again.
        while (ToResolve.TryDequeue(out var deferred))
        {
            if (deferred.IsPending()) deferred.Resolve();
            else
                Snitch.LogWarning($"Physics contact deferred for object '{deferred.DebugObject}' was somehow resolved twice "
                    + "(this should be impossible!)");
        }
    }
}
