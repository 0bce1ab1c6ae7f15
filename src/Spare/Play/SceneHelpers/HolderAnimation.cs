using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.SceneHelpers;

/// <summary>Lets a flat holder come with its level and go with it.</summary>
public sealed class HolderAnimation : Component, ILevelStateResponse
{
    private const float FadeSeconds = 0.5f;
    private const float EntranceDelay = 1.2f;
    private const float WinDelay = 0.2f;
    private const float ReviveSeconds = 0.4f;

    private Tween? _reviveAppearTween;

    public void LevelInitialize(LevelEntranceDetails details)
    {
        _reviveAppearTween?.Kill();
        (Owner.Scale, Owner.Active) = (Vector3.One, true);
        if (details.playStackAnimation)
            Fade(from: 0, to: 1, EntranceDelay);
    }

    public void LevelWin(LevelWinParams won) => Fade(from: 1, to: 0, WinDelay);

    public void LevelCancel(LevelCancelParams cancelled) => Owner.Active = false;

    public void LevelRevive(LevelReviveParams revived) => ReviveAppear();

    public void LevelRestart(LevelEntranceDetails details) { }

    public void LevelStart(LevelEntranceDetails details) { }

    public void LevelFail(LevelLostEventParams lost) { }

    public void LevelCompleted() { }

    private void ReviveAppear()
    {
        Owner.Active = true;
        _reviveAppearTween = Owner.ScaleTo(1, ReviveSeconds);
    }

    private void Fade(float from, float to, float delay)
    {
        foreach (var sprite in GetAllBelow<SpriteRenderer>(inactive: true))
        {
            Tweens.Kill(sprite);
            sprite.Color = Color.White.WithAlpha(from);
            Tween.To(sprite.Color, Color.White.WithAlpha(to), FadeSeconds, color => sprite.Color = color).Delay(delay).Of(sprite);
        }
    }
}
