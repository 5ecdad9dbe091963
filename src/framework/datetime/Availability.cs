namespace Vantrel.Online.Availability;

// Not used by the game: all types in this file.

/// <summary>When and for whom something is available.</summary>
public interface IAvailability
{
    /// <summary>A switch that is independent of the schedule.</summary>
    bool IsActive { get; }
    AvailabilitySchedule Schedule { get; }
    ITagFilter TagFilter { get; }
}

/// <summary>An availability whose schedule is still given as recipes, from which the days are computed.</summary>
public interface IAvailabilityRecipe
{
    bool IsActive { get; }
    IReadOnlyList<AvailabilityScheduleRecipe> ScheduleRecipes { get; }
    ITagFilter TagFilter { get; }
}

/// <inheritdoc cref="IAvailability"/>
public sealed class Availability(AvailabilitySchedule schedule, ITagFilter filter) : IAvailability
{
    public Availability(IAvailabilityRecipe recipe) : this(new(recipe.ScheduleRecipes), recipe.TagFilter) => IsActive = recipe.IsActive;

    public bool IsActive { get; set; } = true;
    public AvailabilitySchedule Schedule { get; set; } = schedule;
    public ITagFilter TagFilter { get; set; } = filter;
}

/// <summary>The authored form of an availability.</summary>
public sealed class SerializableAvailabilityRecipe : IAvailabilityRecipe
{
    [Authored] public bool active = true;
    [Authored] public List<AvailabilityScheduleRecipe> scheduleRecipes = [];
    [Authored] public SerializableTagFilter tagFilter = new();

    public bool IsActive => active;
    public IReadOnlyList<AvailabilityScheduleRecipe> ScheduleRecipes => scheduleRecipes;

    /// <summary>Creates a new filter on each access.</summary>
    public ITagFilter TagFilter => tagFilter.GenerateTagFilter();
}
