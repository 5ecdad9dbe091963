namespace Kestra.Vantrel.Util;

/// <summary>Keeps a description in step with a discernible for as long as both live.</summary>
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
