using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Util;

/// <summary>An object that has entered a zone. The promise resolves when the object has left.</summary>
public sealed class PhysicsZoneHandlerEventInfo<T>(T obj, IPromise promise)
{
    public IPromise ContactPromise { get; } = promise;
    public T Object { get; } = obj;
}

/// <summary>
/// Tracks which objects touch the collider on the same object. An object with several colliders has left when the last of them has. This is
/// checked after each physics step. In the names of the members, "player" stands for any such object.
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

    /// <summary>Raised together with <see cref="OnPlayerEnteredZone"/>, and also provides the collision data.</summary>
    public event PhysicsZoneCollisionEventHandler? OnCollisionBegin;

    sealed class ContactInfo(TCollider collider)
    {
        public readonly TCollider Collider = collider;

        /// <summary>Null if the collider doesn't belong to a tracked object, or if that object has left.</summary>
        public ObjectContactInfo? CorrelatedObject;
        public TCollision? LatestPayload;
        public bool Leaving;
    }

    sealed class ObjectContactInfo(TObject obj)
    {
        public readonly TObject Object = obj;
        public readonly Deferred Deferred = new();
    }

    /// <summary>
    /// Reports a contact. The events are only raised if it is the first one of an object. The result is also true when a known contact of an
    /// object is reported again, so it doesn't show whether the object is new.
    /// </summary>
    public bool Entered(TCollider collider, TCollision? payload)
    {
        if (!IsActiveAndEnabled) return false;
        if (FindContact(collider) is { } existingContact)
        {
            existingContact.LatestPayload = payload;
            return existingContact.CorrelatedObject != null;
        }

        var contact = new ContactInfo(collider) { LatestPayload = payload };
        bool isNew = false;
        if (ObjectForCollider(collider) is { } obj)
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

    public void Exited(TCollider collider)
    {
        if (!IsActiveAndEnabled) return;
        if (FindContact(collider) is { } contact) contact.Leaving = true;
        else
            Snitch.LogWarning($"Received exit event for collider in gameobject '{collider.Name}', but it did not currently exist in the data structure "
                + $"of PhysicsContactListener '{Name}'");
    }

    /// <summary>Returns the object to which the collider belongs, or null if the collider doesn't touch the zone.</summary>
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

    /// <summary>Replaces the collection's contents with the collision data of the object's contacts, the oldest first.</summary>
    public void ListCollisionInfo(TObject obj, ICollection<TCollision> toPopulate)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        toPopulate.Clear();
        foreach (var contact in TouchingByCollider)
            if (contact.CorrelatedObject?.Object == obj && contact.LatestPayload != null) toPopulate.Add(contact.LatestPayload);
    }

    /// <summary>Replaces the collection's contents with all objects in the zone, the oldest first.</summary>
    public void ListPlayersTouching(ICollection<TObject> toPopulate)
    {
        PurgeDepartedObjects(checkForDestroyedColliders: true);
        toPopulate.Clear();
        foreach (var info in Touching) toPopulate.Add(info.Object);
    }

    protected abstract TObject? ObjectForCollider(TCollider collider);

    /// <summary>Whether a contact has ended. Used for physics that don't report this.</summary>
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
        var ownCollider = Get<TCollider>();
        while (TouchingByCollider.Count > 0)
        {
            yield return WaitForFixedStep.Instance;
            TouchingByCollider.RemoveAll(contact =>
                contact.Leaving || !contact.Collider.IsAlive() || ownCollider != null && ShouldTerminateContact(contact.Collider, ownCollider));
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
        // Resolved last, because the callbacks may query this zone.
        while (ToResolve.TryDequeue(out var deferred))
        {
            if (deferred.IsPending()) deferred.Resolve();
            else
                Snitch.LogWarning($"Physics contact deferred for object '{deferred.DebugObject}' was somehow resolved twice "
                    + "(this should be impossible!)");
        }
    }
}
