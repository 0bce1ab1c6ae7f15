namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>What a tooltip shows, and where.</summary>
public interface ITooltipData
{
    /// <summary>The key of the text.</summary>
    string LocalisationTitleKey { get; }

    /// <summary>What is shown when the key has no text.</summary>
    string DefaultTitleText { get; }

    /// <summary>What the tooltip points at.</summary>
    SceneObject Target { get; }

    /// <summary>The margin to the display's edges, as a part of half the display.</summary>
    float ScreenBoundariesOffsetPercentage { get; }

    Vector3 NewTooltipScale { get; }

    bool ShouldOverrideTooltipScale { get; }

    /// <summary>Whether the target stands in a world of its own camera; the tooltip then follows it.</summary>
    bool IsWorldSpace { get; }

    void OverrideTooltipScale(Vector3 newScale, bool shouldOverride);
}

/// <summary>What the data of all tooltips share; features add what their views show.</summary>
public abstract class BaseToolTipData(SceneObject target) : ITooltipData
{
    public string LocalisationTitleKey { get; protected set; } = "";

    public string DefaultTitleText { get; protected set; } = "";

    public SceneObject Target { get; protected set; } = target;

    public float ScreenBoundariesOffsetPercentage { get; protected set; }

    public Vector3 NewTooltipScale { get; protected set; } = Vector3.One;

    public bool ShouldOverrideTooltipScale { get; protected set; }

    public bool IsWorldSpace { get; protected set; }

    public void OverrideTooltipScale(Vector3 newScale, bool shouldOverride) =>
        (NewTooltipScale, ShouldOverrideTooltipScale) = (newScale, shouldOverride);
}

/// <summary>One text, with values for its places.</summary>
public sealed class GenericTextTooltipData : BaseToolTipData
{
    public GenericTextTooltipData(
        Element target, string localisationKey, string defaultText, float screenBoundariesOffsetPercentage, params object?[] dynamicParams)
        : base(target)
    {
        (LocalisationTitleKey, DefaultTitleText) = (localisationKey, defaultText);
        ScreenBoundariesOffsetPercentage = screenBoundariesOffsetPercentage;
        DynamicParams = dynamicParams;
    }

    public object?[] DynamicParams { get; }

    public void OverrideTooltipScale(Vector3 newScale) => OverrideTooltipScale(newScale, shouldOverride: true);
}
