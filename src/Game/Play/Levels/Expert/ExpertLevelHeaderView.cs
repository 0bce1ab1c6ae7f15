using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>On the pop-up before an expert level: a star for each attempt that is left, and the coins that the next one can win.</summary>
public sealed class ExpertLevelHeaderView : Plate
{
    private const float SpentAlpha = 0.25f;
    private const float PauseSeconds = 0.7f;
    private const float ChangeSeconds = 0.45f;

    private readonly Label _subtitleText = new(name: "Attempts") { Size = new(400, 56), Style = Lettering.Edged(40) };
    private readonly Label _rewardText = new(name: "ExpertCoins") { Style = Lettering.Edged(64), Color = Palette.Yellow };
    private readonly Picture[] _stars = [.. Enumerable.Range(0, ExpertLevelConst.MaxAttempts).Select(_ => new Picture("icons/star") { Size = new(84) })];
    private List<int> _attemptRewards = [];
    private int _currentAttempt = -1;

    public ExpertLevelHeaderView() : base(Moulds.Well, "Expert")
    {
        (Size, Active) = (new(884, 270), false);
        var info = SmallButton.WithIcon("icons/about", OnInfoButtonClicked, Tone.Blue);
        (info.Name, info.Anchor, info.Offset, info.Scale, info.RestScale) = ("ExpertInfo", Side.TopRight, new(-66, -62), new(0.8f), new(0.8f));
        Content =
        [
            new Label(ExpertLevelUIConst.BannerTitle) { Anchor = Side.Top, Offset = new(0, -62), Size = new(600, 80), Style = Lettering.Edged(64), Color = Palette.Yellow },
            new Column(4) { Anchor = Side.Bottom, Offset = new(-213, 92), Content = [new Row(10) { Content = [.. _stars] }, _subtitleText] },
            new Row(14) { Anchor = Side.Bottom, Offset = new(213, 92), Content = [new Picture("icons/coin") { Size = new(100) }, _rewardText] },
            new Plate(new(Palette.Violet) { Radius = 4 }, "Between") { Anchor = Side.Bottom, Offset = new(0, 92), Size = new(6, 112) },
            TutorialObject.On(info, ExpertLevelConst.InfoOpenStepKey),
        ];
    }

    /// <summary>When attempts were spent since it was last seen, it shows them go.</summary>
    /// <param name="currentAttempt">How many attempts are spent.</param>
    public Task ActivateAsync(int currentAttempt, List<int> attemptRewards)
    {
        var previous = _currentAttempt;
        (_currentAttempt, _attemptRewards) = (currentAttempt, attemptRewards);
        var hasFailed = previous >= 0 && previous < currentAttempt;
        ShowState(hasFailed ? previous : currentAttempt);
        ShowSubtitle(currentAttempt);
        return hasFailed ? Spend(previous, currentAttempt).OnComplete(UpdateRewardText).Finished() : Task.CompletedTask;
    }

    public Task DeactivateAsync()
    {
        Rest();
        (Active, _attemptRewards, _currentAttempt) = (false, [], -1);
        return Task.CompletedTask;
    }

    /// <summary>The last star goes, and the header after it.</summary>
    public Task PlayFallbackAnimationAsync(List<int> attemptRewards)
    {
        const int last = ExpertLevelConst.MaxAttempts - 1;
        _attemptRewards = attemptRewards;
        ShowState(last);
        ShowSubtitle(last);
        return Spend(last, last + 1).Interval(PauseSeconds).Append(this.ScaleTo(0, ChangeSeconds).Ease(Ease.InBack)).OnComplete(() => Active = false).Finished();
    }

    public void UpdateRewardText() => ShowReward(_currentAttempt);

    public void OnInfoButtonClicked()
    {
        SignalBus.Get<ExpertLevelInfoButtonClickedSignal>().Invoke(PlayerData.CurrentProgress);
        if (_attemptRewards is [var first, var second, var third, ..])
            ExpertLevelInfoPopupView.Show(first, second, third);
    }

    private void ShowState(int attempt)
    {
        Rest();
        (Active, Scale) = (true, Vector3.One);
        foreach (var (index, star) in _stars.Index())
            (star.Alpha, star.Scale) = (index < _stars.Length - attempt ? 1 : SpentAlpha, Vector3.One);
        ShowReward(attempt);
    }

    private void ShowSubtitle(int attempt)
    {
        if (attempt is >= 0 and < ExpertLevelConst.MaxAttempts)
            _subtitleText.Text = ExpertLevelUIConst.AttemptSubtitles[attempt];
    }

    private void ShowReward(int attempt)
    {
        if (attempt >= 0 && attempt < _attemptRewards.Count)
            _rewardText.Text = $"{_attemptRewards[attempt]}";
    }

    private Sequence Spend(int from, int to)
    {
        var sequence = new Sequence().Of(this).Unscaled();
        foreach (var star in _stars.Reverse().Take(from..to))
            sequence.Insert(PauseSeconds, star.FadeTo(SpentAlpha, ChangeSeconds)).Insert(PauseSeconds, star.PunchScale(new(0.5f), ChangeSeconds, swings: 2));
        return sequence;
    }

    private void Rest() => Tweens.Kill(this);
}
