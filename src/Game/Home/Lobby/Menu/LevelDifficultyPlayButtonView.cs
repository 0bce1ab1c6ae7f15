using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The looks of the play button: a colour for each difficulty, and a crown on the league's hard rounds.</summary>
public sealed class LevelDifficultyPlayButtonView
{
    private readonly BigButton _button;
    private readonly Picture _emblem = new(null, "Emblem") { Anchor = Side.TopLeft, Offset = new(24, -8), Size = new(120), Shadow = 6, Active = false };

    public LevelDifficultyPlayButtonView(BigButton button) => (_button = button).Add(_emblem);

    public void ShowDefaultScenario() => Show(LevelDifficulty.Normal);

    public void ShowHardLevel() => Show(LevelDifficulty.Hard);

    public void ShowSuperHardLevel() => Show(LevelDifficulty.SuperHard);

    public void ShowExpertLevel() => Show(LevelDifficulty.Expert, "icons/star");

    public void ShowHardQiroMaster() => Show(LevelDifficulty.Hard, "icons/crown");

    public void ShowSuperHardQiroMaster() => Show(LevelDifficulty.SuperHard, "icons/crown");

    public void ShowExpertQiroMaster() => Show(LevelDifficulty.Expert, "icons/crown");

    public void ShowTimeBaseLevel() => Show(Tone.Blue, emblem: null);

    public void ShowBonusLevel() => Show(Tone.Yellow, "icons/star");

    private void Show(LevelDifficulty difficulty, string? emblem = null) => Show(DifficultyLook.ToneOf(difficulty, Tone.Green), emblem);

    private void Show(Tone tone, string? emblem) => (_button.Tone, _emblem.Art, _emblem.Active) = (tone, emblem, emblem != null);
}

/// <summary>Names the level's difficulty on a tag at the play button's upper edge, and moves the level's name out of its way.</summary>
public sealed class LevelTextAdjusterAccordingToDifficulties
{
    private const float TagRoom = 6;

    private readonly Label _text = new() { Inset = new(28, 0), Style = Lettering.Heavy(40) };
    private readonly Plate _tag;
    private readonly Element _levelText;
    private readonly Vector2 _levelTextPlace;

    public LevelTextAdjusterAccordingToDifficulties(BigButton button)
    {
        (_levelText, _levelTextPlace) = (button.Face, button.Face.Offset);
        button.Add(_tag = new(Moulds.Pill, "Difficulty") { Anchor = Side.Top, Offset = new(0, 14), Size = new(340, 60), Active = false, Content = [_text] });
    }

    public void ActivateNormal() => DeactivateAll();

    public void ActivateHardText() => Show(LevelDifficulty.Hard);

    public void ActivateSuperHardText() => Show(LevelDifficulty.SuperHard);

    public void ActivateExpertText() => Show(LevelDifficulty.Expert);

    public void DeactivateAll() => (_tag.Active, _levelText.Offset) = (false, _levelTextPlace);

    private void Show(LevelDifficulty difficulty) =>
        (_tag.Active, _text.Text, _levelText.Offset) = (true, DifficultyLook.NameOf(difficulty), _levelTextPlace - new Vector2(0, TagRoom));
}
