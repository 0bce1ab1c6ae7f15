using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning;

/// <summary>The praise at the top of a win screen.</summary>
public abstract class WinScreenCongratsBase() : Element("Congratulation")
{
    /// <summary>One of the configured words of praise, with its place among them.</summary>
    public static (int Index, string Message) PickMessage()
    {
        // A win is shown also when the configuration has no praise for it.
        if (GameSettingsData.CongratsMessages is not [_, ..] messages)
            return (0, Localisation.Get("win_screen_congrats_message_0"));
        var index = Dice.Apart.Next(messages.Length);
        return (index, messages[index]);
    }

    public virtual void Activate(bool isSoundOn) { }

    public virtual void Prepare() { }

    public virtual void Deactivate() { }

    /// <summary>The seconds for which what follows should wait.</summary>
    public virtual float GetAnimationDuration() => 0;
}

/// <summary>A plate on which a word of praise pops up letter by letter.</summary>
public sealed class WinScreenCongratsLetters : WinScreenCongratsBase
{
    private string _congratsMessage = "";

    public WinScreenCongratsLetters()
    {
        (Size, Dock, Offset) = (new(720, 180), Side.Top, new(0, -320));
        var plate = new Headline("", textSize: 108) { Inset = default };
        plate.Add(PopInText = new() { TextMesh = plate.Label, CurveScale = 0 });
        Add(plate);
    }

    public TmpPopInEffect PopInText { get; }

    public override void Prepare() => Prepare(PickMessage().Message.ToUpperInvariant());

    public void Prepare(string congratsMessage)
    {
        _congratsMessage = congratsMessage;
        PopInText.Clear();
        Alpha = 0;
    }

    public override void Activate(bool isSoundOn)
    {
        if (isSoundOn)
            SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
        this.PopIn();
        PopInText.StartWithString(_congratsMessage);
    }

    public override void Deactivate() => PopInText.Clear();

    public override float GetAnimationDuration() => PopInText.LetterChangeTime * _congratsMessage.Length + PopInText.LetterPopUpTime;
}
