/*
 * Turns the inject attributes of a class into a reusable plan that tells the container what to
 * resolve and where to put it. InjectPlan.Of looks up or builds the plan of a type, whose
 * constructor walks the base classes and records fields, properties and methods. Each target or
 * parameter becomes an InjectPoint, which holds the type, identifier and default to resolve with;
 * Set later writes the value of a field or property. Choosing a constructor is put off until
 * GetConstructor, so a type that can't be constructed can still have its members injected.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>A field, property or parameter that the container injects.</summary>
sealed class InjectPoint
{
    public readonly string Name;
    public readonly Type Type;
    public readonly object? Id;
    public readonly bool IsOptional;
    public readonly object? Default;
    readonly FieldInfo? field;
    readonly PropertyInfo? property;

    public InjectPoint(ParameterInfo parameter)
    {
        Name = parameter.Name!;
        Type = parameter.ParameterType;
        var inject = parameter.GetCustomAttribute<InjectAttribute>();
        Id = inject?.Id;
        IsOptional = inject is { IsOptional: true } || parameter.HasDefaultValue;
        if (parameter.HasDefaultValue) Default = parameter.DefaultValue;
        // Gives an optional value type a boxed zero value instead of null: 0 for an int marked
        // optional without a declared default. Reflection also reports null for a struct parameter
        // declared with "= default".
        if (Default == null && Type.IsValueType && IsOptional) Default = RuntimeHelpers.GetUninitializedObject(Type);
    }

    public InjectPoint(MemberInfo member, InjectAttribute inject)
    {
        Name = member.Name;
        Id = inject.Id;
        IsOptional = inject.IsOptional;
        property = member as PropertyInfo;
        field = member as FieldInfo;
        Type = property?.PropertyType ?? field!.FieldType;
        // Fields and writable properties are complete here. Only an auto-implemented property has
        // the backing field sought below, so a computed one throws.
        if (property is not { CanWrite: false }) return;
        // A property without a setter is set by its backing field.
        field = member.DeclaringType!.GetField($"<{Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
            ?? throw new ContainerException($"{member.DeclaringType.Readable()}.{Name} can't be injected: it has no setter");
        property = null;
    }

    public void Set(object target, object? value)
    {
        if (field != null) field.SetValue(target, value);
        else property!.SetValue(target, value);
    }
}

/// <summary>The members and methods to inject into a class. Found by reflection once and shared by all threads.</summary>
sealed class InjectPlan
{
    const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, InjectPlan> plans = [];

    readonly Type type;
    /// <summary>
    /// Filled on first use without a lock: racing threads may each search, but they reach the same
    /// choice.
    /// </summary>
    Constructor? constructor;

    /// <summary>Fields and properties, those of base classes first.</summary>
    public readonly InjectPoint[] Members;

    /// <summary>Called once all members have been injected, those of base classes first.</summary>
    public readonly Method[] Methods;

    public sealed record Method(MethodInvoker Invoker, InjectPoint[] Parameters);
    public sealed record Constructor(ConstructorInvoker Invoker, InjectPoint[] Parameters);

    InjectPlan(Type type)
    {
        this.type = type;
        var members = new List<InjectPoint>();
        var methods = new List<MethodInfo>();
        for (var declaringType = type; declaringType != null && declaringType != typeof(object) && declaringType != typeof(Component); declaringType = declaringType.BaseType)
        {
            var typeMembers = new List<InjectPoint>();
            foreach (var member in declaringType.GetMembers(DeclaredMembers))
            {
                if (member.GetCustomAttribute<InjectAttribute>(inherit: false) is not { } inject) continue;
                // The walk goes from derived to base, so an override already in the list keeps out
                // the base declaration, which would otherwise run the same override twice.
                if (member is FieldInfo or PropertyInfo) typeMembers.Add(new(member, inject));
                else if (member is MethodInfo method && !methods.Exists(m => IsOverride(m, method))) methods.Add(method);
            }
            // Inserting at the front puts base members first while keeping the reflection order
            // within each class.
            members.InsertRange(0, typeMembers);
        }
        // Methods were appended derived first, so reversing puts base classes first; it also
        // reverses the order within each class.
        methods.Reverse();
        Members = [.. members];
        Methods = [.. methods.Select(method => new Method(MethodInvoker.Create(method), GetInjectPoints(method)))];
    }

    public bool IsEmpty => Members.Length == 0 && Methods.Length == 0;

    public static InjectPlan Of(Type type) => plans.TryGetValue(type, out var plan) ? plan : plans.GetOrAdd(type, static t => new(t));

    /// <summary>
    /// Overrides share one base definition. A method that hides another with "new" has its own, so
    /// both are called.
    /// </summary>
    static bool IsOverride(MethodInfo method, MethodInfo other) => method.GetBaseDefinition() == other.GetBaseDefinition();

    public Constructor GetConstructor() => constructor ??= FindConstructor();

    Constructor FindConstructor()
    {
        if (type.IsAbstract) throw new ContainerException($"{type.Readable()} is {(type.IsInterface ? "an interface" : "abstract")}: choose its class with To");
        var all = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        // Marked constructors win, even non-public ones; then public ones, then the rest. Exactly
        // one must remain: two unmarked public constructors throw, while a single private one is
        // accepted.
        var candidates = Array.FindAll(all, c => c.IsDefined(typeof(InjectAttribute)));
        if (candidates.Length == 0) candidates = Array.FindAll(all, c => c.IsPublic);
        if (candidates.Length == 0) candidates = all;
        if (candidates.Length != 1)
            throw new ContainerException($"{type.Readable()} has {candidates.Length} constructors: mark one with [Inject], or bind an instance with ToInstance");
        return new(ConstructorInvoker.Create(candidates[0]), GetInjectPoints(candidates[0]));
    }

    static InjectPoint[] GetInjectPoints(MethodBase method) => Array.ConvertAll(method.GetParameters(), parameter => new InjectPoint(parameter));
}
