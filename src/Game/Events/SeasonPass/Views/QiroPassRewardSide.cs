/*
 * Builds one reward tile of a path row and plays its changes between locked, claimable and
 * claimed. The constructor picks one of two layouts: a tall tile with room for perks, or an
 * ordinary one with a claim button. The state itself lives in the tile, and the Play methods
 * change it through State, which also ends running tweens. A press on the claim button leaves as
 * ClaimPressed, and the listener does the claiming.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Rewards;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The free or the paid reward of one row: a tile that can be pressed as a whole, with its claim button and its tooltip.</summary>
internal sealed class QiroPassRewardSide : Button
{
    private const float RewardSize = 160;
    private const float ClaimSeconds = 0.3f;

    private readonly RewardTile _tile;

    /// <param name="isStart">The taller tile of the path's first row, which has room for the perks.</param>
    public QiroPassRewardSide(QiroPassRewardType type, bool isStart) : base($"{type} reward")
    {
        (Type, PressedScale, AnswersHover) = (type, 0.96f, false);
        var claim = new SmallButton(Text.Of("PASS_CLAIM"), tone: Tone.Green) { Name = $"Claim {type}" };
        // The free side of the first row is not tall; it takes the ordinary layout, like both
        // sides of later rows.
        var isTall = isStart && type == QiroPassRewardType.Paid;
        if (isTall)
        {
            var (perks, rewards) = (new Row(4, "Perks"), new Row(16, "Rewards"));
            // The holder fills the rewards row through its wrappers and the perks row directly, so
            // both rows have to exist before it.
            HolderView = new QiroPassRewardsHolderView(RewardHolders.Wrappers(rewards, RewardSize), perks);
            rewards.Add(HolderView);
            _tile = new() { Prize = new Column(8, "Prize") { Content = [perks, rewards] }, Size = new(380, 340) };
        }
        else
        {
            HolderView = RewardHolders.Row(RewardSize, 4);
            _tile = new(claim: claim) { Prize = HolderView.Element };
        }

        _tile.IsSpecial = type == QiroPassRewardType.Paid;
        // Copied from the finished tile, so that the area that can be pressed matches what is seen
        // in either layout.
        Size = _tile.Size;
        var (locked, claimed) = (Words("PASS_TOOLTIP_LOCKED"), Words("PASS_TOOLTIP_CLAIMED"));
        var bubble = new Plate(Moulds.Bubble, "Tooltip") { Size = new(372, 172), Active = false, Content = [locked, claimed] };
        Collectables = RewardHolders.Collectables(RewardSize);
        Tooltip = new(bubble, locked, claimed);
        Content = [_tile, bubble, Collectables.Element, Tooltip];
        claim.Clicked += () => ClaimPressed?.Invoke();
    }

    public event Action? ClaimPressed;

    public QiroPassRewardType Type { get; }

    public RewardsHolderView HolderView { get; }

    public QiroPassMissionEntryTooltip Tooltip { get; }

    public CollectablesView Collectables { get; }

    /// <summary>
    /// Null means that there is nothing to claim, and PlayClaimAppear then does nothing.
    /// </summary>
    public GenericRewardsData? Rewards { get; set; }

    /// <summary>The mission whose reward still flies.</summary>
    public QiroPassMissionItemData? Claiming { get; set; }

    public RewardState State
    {
        get => _tile.State;
        set
        {
            // A tween killed midway would leave the tile at an odd size or half faded, so scale
            // and alpha are reset with the state, even when the value stays the same.
            Tweens.Kill(_tile);
            (_tile.State, _tile.Scale, _tile.Alpha) = (value, Vector3.One, 1);
        }
    }

    /// <summary>
    /// The tall tile is built without a claim button, so callers have to allow for null.
    /// </summary>
    public Button? ClaimButton => _tile.ClaimButton;

    /// <summary>The tile turns green, and its button comes in.</summary>
    public Task PlayClaimAppear()
    {
        // Keeps a claimed tile from turning claimable again, and the sound from playing twice.
        if (State is RewardState.Claimable or RewardState.Claimed || Rewards == null)
            return Task.CompletedTask;
        // Has to come before the jump, since the setter would kill it.
        State = RewardState.Claimable;
        SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassClaimButtonAppear);
        _tile.Jump(0.08f, ClaimSeconds);
        // The task follows the button alone; the tile's jump is not awaited but takes the same 0.3
        // seconds. Without a button the task is already done.
        return ClaimButton?.PopIn(ClaimSeconds).Finished() ?? Task.CompletedTask;
    }

    public void PlayClaim()
    {
        // Checks no earlier state and returns while the jump is still running.
        State = RewardState.Claimed;
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        _tile.Jump(-0.08f, ClaimSeconds);
    }

    /// <summary>The lock springs open.</summary>
    public async Task PlayUnlock(RewardState next)
    {
        // Unlike the claim, the new state waits for the jump to end, so the old look stays for 0.4
        // seconds.
        await _tile.Jump(0.1f, 0.4f).Finished();
        State = next;
    }

    private static Label Words(string key) => new(Text.Of(key)) { Inset = new(26, 26, 16, 26), Style = Lettering.Plain(36), Color = Palette.Plum };
}
