namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>What a wrapper changes about the picture and the amount of its view.</summary>
public sealed record RewardTextAttributes
{
    public bool IsWithDisableImages { get; init; }

    public bool IsOverrideRewardImageAttributes { get; init; }

    public Vector2 RewardImageSize { get; init; } = new(100);

    public bool IsOverrideRewardTextAttributes { get; init; }

    public float RewardTextMaxFontSize { get; init; } = 55;

    public float RewardTextRectHeight { get; init; } = 70;

    public float RewardTextRectWidth { get; init; } = 202;

    public float RewardTextLocalYPos { get; init; }

    internal void ApplyTo(SceneObject view)
    {
        if (view.GetBelow<Picture>(inactive: true) is { } image)
        {
            image.Active = !IsWithDisableImages;
            if (IsOverrideRewardImageAttributes)
                (image.Anchor, image.Size) = (image.Anchor, RewardImageSize);
        }

        if (!IsOverrideRewardTextAttributes)
            return;

        foreach (var label in view.GetAllBelow<Label>(inactive: true))
        {
            label.Style = label.Style with { Size = RewardTextMaxFontSize };
            (label.Anchor, label.Size) = (label.Anchor with { Y = 0.5f }, new(RewardTextRectWidth, RewardTextRectHeight));
            label.Offset = label.Offset with { Y = RewardTextLocalYPos };
        }
    }
}
