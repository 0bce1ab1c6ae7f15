using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>Tells the rules of expert levels, and what each attempt pays.</summary>
public sealed class ExpertLevelInfoPopupView : PopUp
{
    public const string Name = "ExpertLevelInfoPopup";

    private readonly Label[] _rewards = [.. Enumerable.Range(1, ExpertLevelConst.MaxAttempts).Select(attempt => new Label(name: $"Reward{attempt}")
    {
        Anchor = Side.Bottom, Offset = new(0, 62), Size = new(220, 70), Style = Lettering.Heavy(56), Color = Palette.WarmCaption,
    })];

    public static void Show(int reward1, int reward2, int reward3) =>
        UIContainer.Instance!.ScreenManager.OpenScreen(Name, new Arguments([reward1, reward2, reward3]));

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        foreach (var (label, coins) in _rewards.Zip((screenArguments as Arguments)?.Rewards ?? []))
            label.Text = $"{coins}";
        SignalBus.Get<ExpertLevelInfoPopupImpressionSignal>().Invoke();
    }

    public override void OnCloseButtonDown() => OnTapToContinueClicked();

    public void OnTapToContinueClicked()
    {
        SignalBus.Get<ExpertLevelInfoPopupClosedSignal>().Invoke();
        base.OnCloseButtonDown();
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new ExpertLevelInfoPopupView();
        var rules = new Plate(Moulds.Well, "Rules")
        {
            Size = new(884, 480),
            Content =
            [
                Rule("icons/star", ExpertLevelUIConst.InfoBodyFirstSection, 145),
                Rule("icons/coin", ExpertLevelUIConst.InfoBodySecondSection, 0),
                Rule("icons/restart", ExpertLevelUIConst.InfoBodyThirdSection, -145),
            ],
        };
        var table = new Column(20)
        {
            Content =
            [
                new Label(ExpertLevelUIConst.InfoRewardsTable) { Style = Lettering.LargeCaption, Color = Palette.Caption },
                new Row(30) { Content = [.. popUp._rewards.Select(RewardCard)] },
            ],
        };
        var goOn = new BigButton(Text.Of("CONTINUE"), popUp.OnCloseButtonDown) { Name = "ExpertInfoContinue" };
        return MessageLayout.Build(
            popUp, Name, ExpertLevelUIConst.InfoTitle, popUp.OnCloseButtonDown,
            [MessageLayout.Message(ExpertLevelUIConst.InfoSubtitle), rules, table, TutorialObject.On(goOn, ExpertLevelConst.InfoCloseStepKey)]);
    }

    private static Row Rule(string icon, Text text, float height) => new(32)
    {
        Offset = new(0, height),
        Content = [new Picture(icon) { Size = new(104) }, new Label(text) { Size = new(660, 130), Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true }, RichText = true, Color = Color.White }],
    };

    private static Plate RewardCard(Label coins, int index) => new(Moulds.Card)
    {
        Size = new(260, 250),
        Content =
        [
            new Picture("icons/coin") { Offset = new(0, 40), Size = new(120) }, coins,
            new Badge($"{index + 1}", Palette.Purple) { Anchor = Side.TopLeft, Offset = new(30, -24) },
        ],
    };

    private sealed class Arguments(int[] rewards) : ScreenArguments
    {
        public int[] Rewards => rewards;
    }
}
