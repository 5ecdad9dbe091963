using Kestra.Vantrel;

namespace Vell.Framework.Core;

/// <summary>A component that stores points, which other components deposit and withdraw, for example to use them as damage.</summary>
public abstract class PointVaultBehaviour<T> : VantrelInitializableBehaviour where T : struct
{
    PointVault<T>? vault;

    public PointVault<T> PointVault
    {
        get
        {
            // The initialisation may read this property itself, to fill the vault.
            Initialize();
            return vault ??= new();
        }
    }
}
