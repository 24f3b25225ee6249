namespace Zephyrine;

/// <summary>Turns the runner into an izodod, which nothing can harm and for which barrels lie ready.</summary>
public sealed class PotionVevizIzodod : PotionBase
{
    /// <summary>Seconds for which the runner is still safe when it has its own form again.</summary>
    const float SafeTime = 2;
    const string Form = "Art/Consumables/VevizIzodod";

    RunnerVevizIzodod? _form;

    public override bool OutlivesDeath => false;
    public override bool HasOwnVoice => true;
    public override bool WantsBarrels => true;

    /// <summary>An izodod runs on its four paws: it cannot ride, slide or sled.</summary>
    public override bool WorksIn(RegionZoneInfo? zone) => zone is null or { IsRun: true };

    protected override void OnActivate()
    {
        if (Resources.Load<SceneObject>(Form) is { } template)
        {
            _form = SceneObject.Instantiate(template, Runner.Object).GetOrAdd<RunnerVevizIzodod>();
            _form.Follow(Runner);
            Runner.OnRunnerPawn_TriggerEnter_Event += _form.PlayShieldVFX;
            Runner.Body.SetVisible(false);
            Runner.Powers.ShowEffects(false);
        }
        Flourish.Show("Poof", Runner.Object.Position, carrier: Runner.Object);
        Runner.Audio.PlayFX(AudioManager.Effects.izodods);
        Runner.Powers.GodMode = true;
    }

    public override void Update()
    {
        if (WorksIn(Runner.TrackMgr.GetActiveZoneInfo()))
            return;
        // Give the potion back before it ends: an empty stack is thrown away then.
        GameProfile.GetActiveUserData().GiveBackPotion(EPotiontype.VevizIzodod, 1);
        PotionsManager.Instance.OnPotionDeactivated();
    }

    public override void OnDeActivate()
    {
        if (_form is not null)
        {
            Runner.OnRunnerPawn_TriggerEnter_Event -= _form.PlayShieldVFX;
            if (_form.IsAlive())
                _form.Object.Destroy();
            _form = null;
        }
        Runner.Body.SetVisible(true);
        Runner.Powers.ShowEffects(true);
        Runner.Powers.GodMode = false;
        Runner.Powers.Invincible(SafeTime, inDraw: true);
        Flourish.Show("Poof", Runner.Object.Position, carrier: Runner.Object);
        Runner.Audio.Play(Noise.vanish);
        Runner.CurrentTrackPiece?.Items.RemoveBonusItems();
    }
}
