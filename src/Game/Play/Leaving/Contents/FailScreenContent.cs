using Oravine.Game.Base.Kits;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>How a content comes in.</summary>
public enum FailScreenContentAnimation
{
    Pop,
    Rise,
}

/// <summary>The entrances of the contents.</summary>
public sealed record FailScreenContentAnimationOptions(FailScreenContentAnimation introAnimationName, FailScreenContentAnimation coreWinStreakIntroAnimationName)
{
    public static readonly FailScreenContentAnimationOptions Default = new(FailScreenContentAnimation.Pop, FailScreenContentAnimation.Rise);
}

/// <summary>One thing that leaving a level costs, told before it happens: something to look at, and a line below it.</summary>
public class FailScreenContent : Element
{
    private const float Width = 820;
    private const float PictureHeight = 320;
    private const float MessageHeight = 140;

    public FailScreenContent(string name = nameof(FailScreenContent)) : base(name)
    {
        (Size, Active) = (new(Width, PictureHeight + MessageHeight), false);
        Content = [Showcase, Message];
    }

    protected static FailScreenContentAnimationOptions AnimationOptions => FailScreenContentAnimationOptions.Default;

    protected Slot Showcase { get; } = new("Showcase") { Dock = Side.Top, Size = new(Width, PictureHeight) };

    protected LocalizedText Message { get; } = new(name: "Message") { Dock = Side.Bottom, Size = new(Width, MessageHeight), Style = Lettering.Plain(54), Color = Palette.Plum };

    public virtual bool ShouldDisplay() => true;

    public virtual void Activate() => Show(AnimationOptions.introAnimationName);

    public virtual void Deactivate() => Active = false;

    /// <summary>As analytics call it.</summary>
    public virtual string GetName() => Name;

    protected void Show(FailScreenContentAnimation animation)
    {
        Tweens.Kill(Showcase);
        (Active, Showcase.Scale, Showcase.Offset) = (true, Vector3.One, Vector2.Zero);
        if (animation == FailScreenContentAnimation.Pop)
        {
            Showcase.PopIn();
            return;
        }

        Showcase.Offset = new(0, -60);
        Showcase.SlideTo(Vector2.Zero, 0.35f).Ease(Ease.OutBack).Unscaled();
    }
}
