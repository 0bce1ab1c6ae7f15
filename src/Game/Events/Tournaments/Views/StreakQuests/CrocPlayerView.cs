using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>One competitor on the path: a small animal with a face on its back.</summary>
public sealed class CrocPlayerView : Element
{
    public const float Duration = 0.5f;

    private const float Apex = 170;

    public CrocPlayerView(int index) : base(index == 0 ? "Own figure" : "Figure")
    {
        Size = new(index == 0 ? 176 : 140);
        Content = [Body, ProfileAvatarView.Make(index == 0 ? 88 : 72, out var avatar).At(Side.TopLeft, index == 0 ? -10 : -4, 8)];
        Avatar = avatar;
    }

    public Picture Body { get; } = new(null, "Body") { Inset = default, KeepShape = true };

    public ProfileAvatarView Avatar { get; }

    public void ImmediateMove(Vector2 target)
    {
        Tweens.Kill(this);
        (Offset, Alpha, Scale) = (target, 1, Vector3.One);
    }

    public Tween JumpAnimation(Vector2 target)
    {
        var from = Offset;
        return Tween.To(0f, 1f, Duration, time => Offset = Vector2.Lerp(from, target, time) + new Vector2(0, Apex * 4 * time * (1 - time))).Ease(Ease.Linear).Of(this);
    }

    /// <summary>It jumps for joy at the goal.</summary>
    public void Cheer() => Tween.To(0f, 1f, Duration, time => Scale = new(1 + 0.25f * MathF.Sin(time * MathF.PI))).Ease(Ease.Linear).Loops(3).Of(this);

    public void Fall(Vector2 target) => JumpAnimation(target).OnComplete(() => this.PopOut(0.3f));
}
