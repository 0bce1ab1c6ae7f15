using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Interface.Screens.Lives;

/// <summary>The player's lives, and how long the next one takes. A tap offers more.</summary>
public sealed class LifeVisualizer : Component, IUpdate, IScreenElement
{
    private readonly Label _count = new() { Inset = new(0, 0, 0, 6), Style = Lettering.On(Tone.Red, 44) };
    private readonly SecondsToWatchFormatHandler _format = new();
    private readonly SceneObject _plus;
    private bool _isShown;
    private (int Lives, int Seconds) _shown = (-1, -1);

    public LifeVisualizer()
    {
        Pill = new("icons/heart", "", OnPlusDown);
        _plus = Pill.Find("Plus")!;
        Pill.Icon.Add(_count);
        Pill.Add(this);
    }

    public Pill Pill { get; }

    public void Activate() => _isShown = true;

    public void Deactivate() => _isShown = false;

    public void Update()
    {
        if (!_isShown)
            return;
        var limitless = LifeSystemData.GetTimeLeftForLimitlessLife();
        var seconds = limitless > 0 ? limitless : LifeSystemData.GetRemainingSecondsToFullLives() > 0 ? LifeSystemData.GetTimeLeftForClaimLife() : 0;
        var now = (limitless > 0 ? int.MaxValue : LifeSystemData.CurrentLifeCount, seconds);
        if (now == _shown)
            return;
        _shown = now;
        Pill.Icon.Art = limitless > 0 ? "icons/life-infinite" : "icons/heart";
        _count.Text = limitless > 0 ? "" : $"{LifeSystemData.CurrentLifeCount}";
        _plus.Active = seconds > 0 && limitless <= 0;
        Pill.Text = seconds > 0 ? _format.Format(seconds) : Text.Of("FULL", "Full");
    }

    private static void OnPlusDown()
    {
        if (!LifeSystemData.IsLivesFull() && !LifeSystemData.IsInLimitlessLife())
            UIContainer.Instance?.ScreenManager.OpenScreen(NoLifesleftPopupScreen.Name, new NoLivesLeftPopupScreenArguments(false, null, "lives_hud"));
    }
}
