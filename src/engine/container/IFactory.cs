/*
 * Declares contracts for making a product on demand from zero to four call-time arguments, so a
 * caller can request new objects without naming their class.
 */
namespace Vell.Engine;

public interface IFactory<out TProduct>
{
    TProduct Create();
}

public interface IFactory<in T1, out TProduct>
{
    TProduct Create(T1 first);
}

public interface IFactory<in T1, in T2, out TProduct>
{
    TProduct Create(T1 first, T2 second);
}

public interface IFactory<in T1, in T2, in T3, out TProduct>
{
    TProduct Create(T1 first, T2 second, T3 third);
}

public interface IFactory<in T1, in T2, in T3, in T4, out TProduct>
{
    TProduct Create(T1 first, T2 second, T3 third, T4 fourth);
}
