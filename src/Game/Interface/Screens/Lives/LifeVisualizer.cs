using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Interface.Screens.Lives;

/// <summary>The player's lives, and how long the next one takes. A tap offers more.</summary>
public sealed class LifeVisualizer : Component, IUpdate
{
    private readonly Pill _pill;
    private readonly Label _count = new() { Inset = new(0, 0, 0, 6), Style = Lettering.On(Tone.Red, 44) };
    private readonly SecondsToWatchFormatHandler _format = new();
    private SceneObject _plus = null!;
    private (int Lives, int Seconds) _shown = (-1, -1);

    private LifeVisualizer() => _pill = new("icons/heart", "", OnPlusDown);

    public static Pill Build()
    {
        var lives = new LifeVisualizer();
        lives._plus = lives._pill.Find("Plus")!;
        lives._pill.Icon.Add(lives._count);
        lives._pill.Add(lives);
        return lives._pill;
    }

    public void Update()
    {
        var limitless = LifeSystemData.GetTimeLeftForLimitlessLife();
        var seconds = limitless > 0 ? limitless : LifeSystemData.GetRemainingSecondsToFullLives() > 0 ? LifeSystemData.GetTimeLeftForClaimLife() : 0;
        var now = (limitless > 0 ? int.MaxValue : LifeSystemData.CurrentLifeCount, seconds);
        if (now == _shown)
            return;
        _shown = now;
        _pill.Icon.Art = limitless > 0 ? "icons/life-infinite" : "icons/heart";
        _count.Text = limitless > 0 ? "" : $"{LifeSystemData.CurrentLifeCount}";
        _plus.Active = seconds > 0 && limitless <= 0;
        _pill.Text = seconds > 0 ? _format.Format(seconds) : Text.Of("FULL", "Full");
    }

    private static void OnPlusDown()
    {
        if (!LifeSystemData.IsLivesFull() && !LifeSystemData.IsInLimitlessLife())
            UIContainer.Instance?.ScreenManager.OpenScreen(NoLifesleftPopupScreen.Name, new NoLivesLeftPopupScreenArguments(false, null, "lives_hud"));
    }
}
