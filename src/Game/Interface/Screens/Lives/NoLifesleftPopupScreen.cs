using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Engine.Time;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Interface.Screens.Lives;

/// <param name="onLivesGained">What waits for a life.</param>
/// <param name="source">Where the player came from, for analytics.</param>
public sealed class NoLivesLeftPopupScreenArguments(bool isOutOfLives, Action? onLivesGained, string source) : ScreenArguments
{
    public bool IsOutOfLives { get; } = isOutOfLives;

    public Action? OnLivesGained { get; } = onLivesGained;

    public string Source { get; } = source;
}

/// <summary>Sells lives, and tells how long the next one takes. With a life it goes on to whatever waited for one.</summary>
public sealed class NoLifesleftPopupScreen(Label count, Label timer, Label price) : PopUp, IUpdate
{
    public const string Name = "NoLifesleftPopupScreen";

    private readonly SecondsToWatchFormatHandler _watch = new(timer);
    private Action? _onLivesGained;
    private int _shownSeconds;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _onLivesGained = (screenArguments as NoLivesLeftPopupScreenArguments)?.OnLivesGained;
        price.Text = $"{GameSettingsData.RefillGoldCost:N0}";
        GetBelow<Panel>()!.Headline!.Text = Text.Of(LifeSystemData.IsLiveEmpty() ? "OUT_OF_LIVES" : "MORE_LIVES");
        _shownSeconds = -1;
        Update();
    }

    public void Update()
    {
        if (!IsShown || LifeSystemData.GetTimeLeftForClaimLife() is var seconds && seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        _watch.Update(seconds);
        count.Text = $"{LifeSystemData.CurrentLifeCount}";
        if (_onLivesGained != null && LifeSystemData.CanUseLives())
            CompleteAfterLivesGained();
    }

    /// <summary>Closes the pop-up and goes on, once.</summary>
    public void CompleteAfterLivesGained()
    {
        if (!IsShown || !LifeSystemData.CanUseLives())
            return;
        var waiting = _onLivesGained;
        _onLivesGained = null;
        GoOn(waiting).Forget();

        async Task GoOn(Action? waited)
        {
            await UIContainer.Instance!.ScreenManager.CloseScreenAsync(Name);
            waited?.Invoke();
        }
    }

    protected override void OnClosing() => _onLivesGained = null;

    private void OnRefillButtonDown()
    {
        if (LifeSystemData.IsLivesFull())
            return;
        if (PlayerData.TryUseCoin(GameSettingsData.RefillGoldCost, LifeSystemData.RefillLife))
            CompleteAfterLivesGained();
        else
            new OutOfCoinsStoreCommand().Execute();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var count = new Label { Inset = new(0, 0, 0, 20), Style = Lettering.On(Tone.Red, 130) };
        var timer = new Label { Style = Lettering.Plain(64), Color = Palette.Plum };
        var price = new Label { Style = Lettering.On(Tone.Green, 88) };
        var popUp = new NoLifesleftPopupScreen(count, timer, price);
        var refill = new BigButton(Text.Of("REFILL"), popUp.OnRefillButtonDown) { Size = new(760, 208) };
        refill.Face.Add(new Picture("icons/coin") { Size = new(104), MinSize = new(104) });
        refill.Face.Add(price);
        var next = new Column(4)
        {
            Content = [new Label(Text.Of("NEXT_LIFE")) { Style = Lettering.Plain(46), Color = Palette.Violet }, timer],
        };
        return MessageLayout.Build(
            popUp, Name, Text.Of("OUT_OF_LIVES"), popUp.OnCloseButtonDown,
            new Picture("icons/heart") { Size = new(340), Shadow = 12, Content = [count] }, next, refill);
    }
}
