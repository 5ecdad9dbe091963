/*
 * Makes bindings on demand for contracts that can be served without registration. Find picks one
 * by the contract's type, and each call returns a new binding with no contracts of its own. Lists
 * and lazy values hold no objects in advance: their bindings call back into the container when
 * they are resolved, passing on the requested identifier.
 */
using System.Collections;
using System.Reflection;
using Kestra.Vantrel.Util;

namespace Vell.Engine;

/// <summary>The bindings that every container has by default: for itself and its tools, for lists of all bindings of a type, and for lazy values.</summary>
static class BuiltIn
{
    /// <summary>
    /// The element type is known only at run time, so Find closes this generic method over it by
    /// reflection.
    /// </summary>
    static readonly MethodInfo bindLazy = typeof(BuiltIn).GetMethod(nameof(BindLazy), BindingFlags.NonPublic | BindingFlags.Static)!;

    /// <summary>
    /// A List of the element type can be assigned to each of these, so BindList can build the same
    /// class for them all. The order also decides which bound list is preferred.
    /// </summary>
    static readonly Type[] listTypes =
        [typeof(List<>), typeof(IReadOnlyList<>), typeof(IList<>), typeof(IReadOnlyCollection<>), typeof(IEnumerable<>)];

    /// <summary>Returns the built-in binding for a contract. Null if there is none.</summary>
    public static Binding? Find(Container container, Type contract, object? id)
    {
        if (contract == typeof(Container)) return BindInstance(container);
        if (contract == typeof(Instantiator)) return BindInstance(container.Instantiator);
        if (contract == typeof(SignalBus)) return BindInstance(container.Signals);
        if (contract == typeof(World)) return BindInstance(World.Current);
        // Arrays aren't generic types, so they must be handled before the next check returns null.
        if (contract.IsArray) return BindList(container, contract, contract.GetElementType()!, id);
        if (!contract.IsGenericType) return null;
        var genericType = contract.GetGenericTypeDefinition();
        var element = contract.GetGenericArguments()[0];
        if (genericType == typeof(Lazy<>)) return (Binding)bindLazy.MakeGenericMethod(element).Invoke(null, [container, id])!;
        return listTypes.Contains(genericType) ? BindList(container, contract, element, id) : null;

        Binding BindInstance(object instance) => new Binding<object>(container, contracts: []).ToInstance(instance);
    }

    static Binding BindList(Container container, Type contract, Type element, object? id)
    {
        var listType = typeof(List<>).MakeGenericType(element);
        // The whole list may be bound as one object, under another list type than the requested one.
        foreach (var other in listTypes.Select(type => type.MakeGenericType(element)).Append(element.MakeArrayType()))
        {
            // Skipping the contract itself keeps the request from being forwarded to itself. For
            // example, a request for IEnumerable<Foo> can use a bound Foo[], but one for List<Foo>
            // can't.
            if (other == contract || !contract.IsAssignableFrom(other) || !container.IsBound(other, id)) continue;
            return new Binding<object>(container, contracts: []).ToMethod(injection =>
                container.Get(injection.For(container, other, id)));
        }

        // Without such a list, each request collects the element's bindings anew; if they yield
        // nothing, the result is empty, not null.
        return new Binding<object>(container, contracts: []).ToMethod(injection =>
        {
            var all = VantrelListPool<object>.Claim();
            container.GetAll(injection.For(container, element, id), all);
            IList list;
            if (contract.IsArray) list = Array.CreateInstance(element, all.Count);
            else list = (IList)Activator.CreateInstance(listType)!;
            for (int i = 0; i < all.Count; i++)
            {
                // An array has a fixed size and would throw on Add, so its slots are set instead.
                if (contract.IsArray) list[i] = all[i];
                else list.Add(all[i]);
            }
            VantrelListPool<object>.Release(all);
            return list;
        });
    }

    static Binding BindLazy<T>(Container container, object? id) => new Binding<Lazy<T>>(container, contracts: []).ToMethod(injection =>
    {
        // The request is prepared now but resolved when Value is first read. This lets two
        // singletons refer to each other, as long as neither reads Value during construction.
        var request = injection.For(container, typeof(T), id);
        return new(() => (T)container.Get(request)!, LazyThreadSafetyMode.None);
    });
}
