namespace Vantrel.Online.Availability;

/// <summary>The schedule of a piece of live content, put together from several recipes.</summary>
[LiveContent]
public sealed class CompositeScheduleRecipeScriptable : Asset, ICompositeAvailabilityScheduleRecipe
{
    [Authored] List<SerializableAvailabilityScheduleRecipe> _recipes = [];

    public bool HasScheduleRecipes => _recipes.Count > 0;
    public IReadOnlyList<IAvailabilityScheduleRecipe> AllScheduleRecipes => _recipes;

    public void CopyAndAddRecipeScriptable(AvailabilityScheduleRecipe asset)
    {
        var recipe = new SerializableAvailabilityScheduleRecipe();
        recipe.CopyFrom(asset);
        _recipes.Add(recipe);
    }
}
