using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The quest's bar in the lobby: the points in the present step, what it brings, and the time that is left.</summary>
public sealed class GoldenTileProgressVisualiser : Element
{
    private readonly ProgressBar _progressBar = new() { Size = new(430, 68), Offset = new(4, 12) };
    private readonly Picture _tile = new("icons/golden-tile", "Collectable") { Size = new(118), Offset = new(-238, 12), Shadow = 6 };
    private readonly Picture _flyingTile = new("icons/golden-tile", "Flying tile") { Size = new(180), Active = false };
    private readonly Label _amount = new(name: "Earned") { Inset = default, Style = Lettering.Edged(70) };
    private readonly Picture _chest = new(null, "Next step") { Size = new(124), Offset = new(240, 14) };
    private readonly RewardsHolderView _reward = RewardHolders.Single(112);
    private readonly Pill _timer = Pill.Timer();
    private readonly Row _locked = new(10, "Locked");
    private readonly LocalizedText _lockedText = new(Text.Of("streak_quest_locked", "Unlocks at level {0}", 0), "Unlock level") { Size = new(330, 56), Style = Lettering.Edged(36) };
    private readonly SecondsToWatchFormatHandler _watch;

    public GoldenTileProgressVisualiser() : base("Quest bar")
    {
        Size = new(620, 170);
        _flyingTile.Add(_amount);
        _reward.Element.Offset = new(240, 14);
        _locked.Content = [new Picture("icons/lock") { Size = new(54), MinSize = new(54) }, _lockedText];
        _locked.Offset = new(4, 12);
        Content = [_progressBar, _tile, _reward.Element, _chest, _locked, _timer.At(Side.Bottom, 4, -12), StreakQuestCollectableAnchor, _flyingTile];
        _watch = new(_timer.Label);
    }

    /// <summary>Where the multiplier stands.</summary>
    public Slot StreakQuestCollectableAnchor { get; } = new("Streak anchor") { Offset = new(-280, 58) };

    public void ShowTimeLeft(int seconds) => _watch.Update(seconds);

    public void ShowStep(int current, int target, ChestType chest, GenericRewardsData rewards)
    {
        SetLocked(false);
        SetPoints(current, target);
        _chest.Active = StreakQuestRewards.ChestArt(chest) != null;
        _chest.Art = StreakQuestRewards.ChestArt(chest);
        _reward.Element.Active = !_chest.Active;
        if (!_chest.Active)
            _reward.SetRewards(rewards);
    }

    /// <param name="level">As players count them.</param>
    public void ShowLocked(int? level)
    {
        SetLocked(true);
        _lockedText.SetLocalization("streak_quest_locked", "Unlocks at level {0}", level);
        SignalBus.Get<GoldenTileLockedStateShownSignal>().Invoke();
    }

    /// <summary>A tile with all earned points flies to the bar.</summary>
    public async Task FlyTile(int displayAmount, GoldenTileLobbyAnimationConfig times)
    {
        (_flyingTile.Active, _flyingTile.Alpha, _flyingTile.Offset, _flyingTile.Scale) = (true, 1, new(0, -760), Vector3.One);
        _amount.Text = $"{displayAmount}";
        await _flyingTile.PopIn().Finished();
        if (IsDestroyed)
            return;
        await new Sequence().Append(_flyingTile.SlideTo(_tile.Offset, 0.5f / times.moveToProgressBarSpeed).Ease(Ease.InBack)).Of(_flyingTile).Finished();
        if (!IsDestroyed)
            _flyingTile.Active = false;
    }

    public Task Fill(int from, int to, int target, GoldenTileLobbyAnimationConfig times) =>
        Tween.To(from, to, times.progressBarFillDuration, points => SetPoints(points, target)).Ease(Ease.Linear).Of(_progressBar).Finished();

    private void SetPoints(float points, int target) =>
        (_progressBar.Value, _progressBar.Text) = (points / Math.Max(1, target), $"{(int)MathF.Round(points)}/{target}");

    private void SetLocked(bool isLocked)
    {
        _locked.Active = isLocked;
        _progressBar.Active = !isLocked;
        _chest.Active &= !isLocked;
        _reward.Element.Active = !isLocked;
    }
}
