/*
 * Builds and caches, per class, one delegate that creates an object and one that copies its
 * authored members between two existing objects. Callers get the copier from Of, call Create, then
 * Copy, and call AfterValuesSet themselves where NeedsNotification is true. Creating and copying
 * are separate steps so that Copier can create a whole tree before any reference in it is
 * redirected.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace Vell.Engine;

/// <summary>Copies the authored members of one class. The code for it is generated, because reflection would be much slower.</summary>
sealed class ClassCopier
{
    static readonly ConcurrentDictionary<Type, ClassCopier> copiers = [];

    /// <summary>
    /// Compiled at the first Copy, so a class that is only created never pays for it.
    /// </summary>
    readonly Lazy<Action<object, object>> copy;

    ClassCopier(Type type)
    {
        Create = CompileCreate(type);
        copy = new(() => CompileCopy(type));
        NeedsNotification = typeof(IAfterValuesSet).IsAssignableFrom(type);
    }

    public Func<object> Create { get; }

    /// <summary>Whether the class implements <see cref="IAfterValuesSet"/>. The caller notifies the copy once all references are set.</summary>
    public bool NeedsNotification { get; }

    /// <summary>
    /// Threads that race here may each build a copier, but all get the one that was stored.
    /// </summary>
    public static ClassCopier Of(Type type) => copiers.TryGetValue(type, out var copier) ? copier : copiers.GetOrAdd(type, static type => new(type));

    public void Copy(object from, object to) => copy.Value(from, to);

    static Func<object> CompileCreate(Type type)
    {
        // Non-public constructors count too. Without a parameterless one, AuthoredType calls the
        // shortest public constructor with default arguments.
        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) is not { } constructor)
            return AuthoredType.Of(type).Create;
        var method = new DynamicMethod("Create" + type.Name, typeof(object), [], type, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Newobj, constructor);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object>>();
    }

    static Action<object, object> CompileCopy(Type type)
    {
        // Being owned by the type and skipping visibility checks lets the code reach private
        // members.
        var method = new DynamicMethod("Copy" + type.Name, null, [typeof(object), typeof(object)], type, skipVisibility: true);
        var code = method.GetILGenerator();
        var (from, to) = (code.DeclareLocal(type), code.DeclareLocal(type));
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, type);
        code.Emit(OpCodes.Stloc, from);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Castclass, type);
        code.Emit(OpCodes.Stloc, to);
        foreach (var member in AuthoredType.Of(type).Members) EmitMember(code, member, from, to);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object>>();
    }

    static void EmitMember(ILGenerator code, AuthoredMember member, LocalBuilder from, LocalBuilder to)
    {
        // Skips properties without a setter: their value is created by the constructor.
        if (member.Field == null && member.Property!.SetMethod == null) return;
        // The target goes on the stack first, because the store at the end expects it below the
        // value.
        code.Emit(OpCodes.Ldloc, to);
        code.Emit(OpCodes.Ldloc, from);
        if (member.Field != null) code.Emit(OpCodes.Ldfld, member.Field);
        else code.Emit(OpCodes.Callvirt, member.Property!.GetMethod!);
        // Decided once from the declared type: a string is passed on with no call, while a List
        // goes through CopyList.
        if (!ValueCopier.IsShared(member.Type)) code.Emit(OpCodes.Call, ValueCopier.GetCopyMethod(member.Type));
        if (member.Field != null) code.Emit(OpCodes.Stfld, member.Field);
        else code.Emit(OpCodes.Callvirt, member.Property!.SetMethod!);
    }
}
