namespace Kestra.Vantrel.Util;

/// <summary>Updates a description whenever a discernible changes. It never unsubscribes. Not used by the game.</summary>
public class DiscernibleValueDescription<T>
{
    readonly ValueDescription<T> description;

    public DiscernibleValueDescription(IDiscernible<T> discernible, Func<T, string>? formatter = null)
    {
        description = new(discernible.GetCurrentValue()!, formatter);
        discernible.OnValueChanged += () => description.Update(discernible.GetCurrentValue()!);
    }

    public IDescriptionSource DescriptionSource => description;
}
