using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The pictures of one colour of chest.</summary>
public readonly record struct ChestAnimationKeys(string ChestOpenAnimationKey, string ChestClosedAnimationKey);

/// <summary>Which pictures belong to which chest.</summary>
public sealed class ChestAnimationsConfig(IReadOnlyDictionary<ChestType, ChestAnimationKeys> chestAnimationKeys)
{
    public static readonly ChestAnimationsConfig Shipped = new(new Dictionary<ChestType, ChestAnimationKeys>
    {
        [ChestType.Red] = new("icons/chest-red-open", "icons/chest-red"),
        [ChestType.Purple] = new("icons/chest-violet-open", "icons/chest-violet"),
        [ChestType.Blue] = new("icons/chest-blue-open", "icons/chest-blue"),
    });

    /// <summary>A chest without its own looks like the red one.</summary>
    public ChestAnimationKeys GetChestAnimationKeysByChestType(ChestType chestType) =>
        chestAnimationKeys.TryGetValue(chestType, out var keys) ? keys : chestAnimationKeys[ChestType.Red];
}

/// <summary>A coloured chest that jumps from where it was won to its own place, opens and shows its gifts.</summary>
public sealed class ChestAnimationView : Element
{
    private const string PlaceToGoldenProgressBarAnimationKey = "PlaceToGoldenProgressBar";
    private const string DisappearAnimationKey = "Disappear";

    private const float ChestSize = 560;
    private const float StartScale = 0.25f;
    private const float ChestMoveDuration = 0.6f;
    private const float PauseBeforeOpening = 0.3f;
    private const float ChestOpenDuration = 0.15f;

    private readonly ChestAnimationsConfig _chestAnimationsConfig = ChestAnimationsConfig.Shipped;
    private readonly Animator _chestMoveAnimator = new();
    private readonly Rays _rays = new() { Size = new(1800), Active = false };
    private readonly Slot _chestHolder = new("Chest holder");
    private readonly GiftItemAnimationGroupManager _giftItemAnimationGroupManager = new();
    private readonly List<ClaimableObjectController> _usedRewardViews = [];
    private ChestAnimationController? _chest;

    public ChestAnimationView() : base("Chest animation")
    {
        Content = [_rays, _chestHolder, _giftItemAnimationGroupManager, _chestMoveAnimator];
        _chestMoveAnimator.Add(new Clip(DisappearAnimationKey, ChestMoveDuration).Track(
            "", Curve.EaseInOut(0, 1, ChestMoveDuration, 0), (_, size) => _chestHolder.Scale = new(size)));
    }

    public string ChestMoveAnimationKey { get; set; } = "";

    public string ChestMoveDidNotStartedAnimationKey { get; set; } = "";

    /// <param name="chestType">1 red, 2 purple, 3 blue; any other is red.</param>
    public static string ArtOf(int chestType) =>
        ChestAnimationsConfig.Shipped.GetChestAnimationKeysByChestType((ChestType)chestType).ChestClosedAnimationKey;

    /// <summary>Makes the animations of a place from which a chest may come: standing there, jumping from there, and going back.</summary>
    public void AddStart(string idleKey, string moveKey, Func<SceneObject> start)
    {
        _chestMoveAnimator.Add(new Clip(idleKey, 0).Track("", Curve.Linear(), (_, _) => Place(0)));
        _chestMoveAnimator.Add(new Clip(moveKey, ChestMoveDuration).Track("", Curve.EaseInOut(0, 0, ChestMoveDuration, 1), (_, way) => Place(way)));
        _chestMoveAnimator.Add(new Clip(PlaceToGoldenProgressBarAnimationKey, ChestMoveDuration).Track(
            "", Curve.EaseInOut(0, 1, ChestMoveDuration, 0), (_, way) => Place(way)));

        void Place(float way)
        {
            _chestHolder.Position = ToLocal(start().WorldPosition) * (1 - way) + Vector3.UnitY * (MathF.Sin(way * MathF.PI) * 260);
            _chestHolder.Scale = new(float.Lerp(StartScale, 1, way));
        }
    }

    public void Initialize(IReadOnlyList<GiftData> giftDataList, int chestType)
    {
        Tweens.Kill(this);
        var keys = _chestAnimationsConfig.GetChestAnimationKeysByChestType((ChestType)chestType);
        _chestHolder.DestroyChildren();
        _chestHolder.Add(_chest = new(ChestSize, keys.ChestClosedAnimationKey, keys.ChestOpenAnimationKey));
        _chestMoveAnimator.Play(ChestMoveDidNotStartedAnimationKey);
        _rays.Active = false;

        ClearRewardViews();
        _giftItemAnimationGroupManager.DeactivateAllGroups();
        _giftItemAnimationGroupManager.SetActiveGroup(Math.Min(giftDataList.Count, GiftItemAnimationGroupManager.MostGifts));
        InitializeRewardViews(giftDataList);
    }

    /// <param name="opened">Called when the gifts are there.</param>
    public void StartTheChestOpeningSequence(Action? opened = null)
    {
        Tweens.Kill(this);
        _chest!.PlayCloseAnimation();
        _chestMoveAnimator.Play(ChestMoveAnimationKey);
        _rays.Active = true;
        new Sequence()
            .InsertCallback(ChestMoveDuration + PauseBeforeOpening, _chest.PlayOpenAnimation)
            .InsertCallback(ChestMoveDuration + PauseBeforeOpening + ChestOpenDuration, _giftItemAnimationGroupManager.Activate)
            .Callback(() => opened?.Invoke())
            .Unscaled().Of(this);
    }

    /// <param name="arrived">Called when the chest stands at its start again.</param>
    public void MoveChestToBack(Action? arrived = null)
    {
        _chest!.PlayCloseAnimation();
        _rays.Active = false;
        _chestMoveAnimator.Play(PlaceToGoldenProgressBarAnimationKey);
        Tween.Call(ChestMoveDuration, arrived).Of(this);
    }

    public void ChestDisappear()
    {
        _rays.Active = false;
        _giftItemAnimationGroupManager.Deactivate();
        _chestMoveAnimator.Play(DisappearAnimationKey);
        ClearRewardViews();
    }

    // Gifts beyond the group's places are the player's all the same.
    private void InitializeRewardViews(IReadOnlyList<GiftData> giftDataList)
    {
        for (var i = 0; i < giftDataList.Count && _giftItemAnimationGroupManager.ActiveGroup?.GetItemContainerWithId(i) is { } slot; i++)
        {
            var view = PrefabContainerManager.GetClaimableObjectPrefab(giftDataList[i].giftType)();
            slot.Add(view);
            view.Initialize(giftDataList[i], default, default);
            view.Write(AmountOf(giftDataList[i]));
            view.Activate();
            _usedRewardViews.Add(view);
        }
    }

    private static string AmountOf(GiftData gift) => gift.giftType.Unit() switch
    {
        GiftUnit.Seconds => DurationNamingConvention.SecondsToWatchFormat(gift.amount),
        GiftUnit.Minutes => GiftLook.Minutes(gift.amount),
        _ => $"{gift.amount}",
    };

    private void ClearRewardViews()
    {
        _usedRewardViews.ForEach(view => view.Destroy());
        _usedRewardViews.Clear();
    }
}
