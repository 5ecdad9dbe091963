using System.Collections;
using System.Reflection;
using Kestra.Vantrel.Util;

namespace Vell.Engine;

/// <summary>The answers that every container has without a binding: itself and its tools, lists of all bindings of a type, and lazy values.</summary>
static class BuiltIn
{
    static readonly MethodInfo makeLazy = typeof(BuiltIn).GetMethod(nameof(Lazy), BindingFlags.NonPublic | BindingFlags.Static)!;

    static readonly Type[] listShapes =
        [typeof(List<>), typeof(IReadOnlyList<>), typeof(IList<>), typeof(IReadOnlyCollection<>), typeof(IEnumerable<>)];

    public static Binding? For(Container container, Type contract, object? id)
    {
        if (contract == typeof(Container)) return Always(container);
        if (contract == typeof(Instantiator)) return Always(container.Instantiator);
        if (contract == typeof(SignalBus)) return Always(container.Signals);
        if (contract == typeof(World)) return Always(World.Current);
        if (contract.IsArray) return List(container, contract, contract.GetElementType()!, id);
        if (!contract.IsGenericType) return null;
        var shape = contract.GetGenericTypeDefinition();
        var element = contract.GetGenericArguments()[0];
        if (shape == typeof(Lazy<>)) return (Binding)makeLazy.MakeGenericMethod(element).Invoke(null, [container, id])!;
        return listShapes.Contains(shape) ? List(container, contract, element, id) : null;

        Binding Always(object instance) => new Binding<object>(container, []).ToInstance(instance);
    }

    static Binding List(Container container, Type contract, Type element, object? id)
    {
        var listType = typeof(List<>).MakeGenericType(element);
        // The whole list may be bound as one object, under another list type than the requested one.
        foreach (var other in listShapes.Select(shape => shape.MakeGenericType(element)).Append(element.MakeArrayType()))
        {
            if (other == contract || !contract.IsAssignableFrom(other) || !container.IsBound(other, id)) continue;
            return new Binding<object>(container, []).ToMethod(injection =>
                container.Get(new(container, other, id, injection.ReceiverType, injection.Receiver, injection.Object)));
        }

        return new Binding<object>(container, []).ToMethod(injection =>
        {
            var all = VantrelListPool<object>.Claim();
            container.GetAll(new(container, element, id, injection.ReceiverType, injection.Receiver, injection.Object), all);
            IList list;
            if (contract.IsArray) list = Array.CreateInstance(element, all.Count);
            else list = (IList)Activator.CreateInstance(listType)!;
            for (int i = 0; i < all.Count; i++)
            {
                if (contract.IsArray) list[i] = all[i];
                else list.Add(all[i]);
            }
            VantrelListPool<object>.Release(all);
            return list;
        });
    }

    static Binding Lazy<T>(Container container, object? id) => new Binding<Lazy<T>>(container, []).ToMethod(injection =>
    {
        var request = new Injection(container, typeof(T), id, injection.ReceiverType, injection.Receiver, injection.Object);
        return new(() => (T)container.Get(request)!, LazyThreadSafetyMode.None);
    });
}
