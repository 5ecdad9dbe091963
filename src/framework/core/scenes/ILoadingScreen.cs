using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel;

/// <summary>The screen that covers everything while scenes change.</summary>
public interface ILoadingScreen
{
    /// <summary>Shows the screen while at least one of these lenses exists. The caller must finish its lens, even when the caller is destroyed.</summary>
    ILens CreateLens();

    /// <summary>Shows the message and the progress bar while the lens exists.</summary>
    ILens ShowLoadingInformation();

    /// <summary>Whether the screen is fully visible, without any fading in progress.</summary>
    bool IsDisplayingLoadScreen { get; }

    /// <summary>Whether the screen is fully hidden, without any fading in progress.</summary>
    bool IsOffscreen { get; }

    void SetLoadingInformation(ILoadingInformation loadingInformation);
    void RemoveLoadingInformation();
}

/// <summary>The progress that the loading screen shows.</summary>
public interface ILoadingInformation
{
    /// <summary>Between 0 and 1.</summary>
    IDiscernibleValue<float> LoadingPercentage { get; }
    IDiscernibleValue<string> LoadingMessage { get; }

    /// <summary>The section of the bar, between 0 and 1, in which the progress is shown.</summary>
    float MinLoadPercentageDisplay { get; }

    /// <inheritdoc cref="MinLoadPercentageDisplay"/>
    float MaxLoadPercentageDisplay { get; }
}
