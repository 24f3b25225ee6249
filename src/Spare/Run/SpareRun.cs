namespace Zephyrine;

/// <summary>The sections of a display that shows how much a run's points are multiplied.</summary>
public static class ScoreMultiplierInfo
{
    public static readonly int[] SegmentValues = [0, 10, 19, 39, 79];

    public static int GetIndex(int value) => Math.Max(0, Array.FindLastIndex(SegmentValues, least => least < value));
}

/// <summary>What tools may ask of a run, its player and the program around it.</summary>
public static class SpareRun
{
    static readonly PerGame<bool> _hasStarted = new();
    static readonly PerGame<SceneObject?> _debugHUD = new();

    extension(ZPPersistentData data)
    {
        /// <summary>True for the first caller only.</summary>
        public bool CheckStartup()
        {
            bool isFirst = !_hasStarted.Value;
            _hasStarted.Value = true;
            return isFirst;
        }
    }

    extension(GameProfile profile)
    {
        /// <summary>Leaderboards and achievements can be signed in to.</summary>
        /// <param name="inReportNoNetworkConnection">The player hears it when they cannot.</param>
        public bool AreNetworkGameServicesAvailable(bool inReportNoNetworkConnection)
        {
            bool isAvailable = KorvexGameServicesManager.IsGameServiceAvailable;
            if (!isAvailable && inReportNoNetworkConnection)
                ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
            return isAvailable;
        }

        public void CloudNowAvailable(bool inAvaialable)
        {
            KorvexLog.Log(GameProfile.LogChannel, "CloudNowAvailable: {0}", inAvaialable);
            if (inAvaialable)
                ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        }
    }

    extension(PlayerStats player)
    {
        /// <summary>The next of the things that the character can wear at that place; null for one that is not among them.</summary>
        public CharacterAttachmentData? GetNextAvailableCharacterAttachmentData(
            int characterAttachmentId,
            CharacterAttachmentLocation attachLoc,
            int characterId
        )
        {
            var ids = player.GetAvailableAttachmentList(attachLoc, characterId, inAddPersonal: true);
            int place = ids.IndexOf(characterAttachmentId);
            return place < 0 ? null : AttachmentManager.GetCharacterAttachmentData(ids[(place + 1) % ids.Count], characterId);
        }
    }

    extension(GameStatsManager stats)
    {
        /// <summary>Takes what all characters did in a region into a set: sums are added up, of best values the best one stays.</summary>
        public void GetRegionStats(int regionId, GameStatsManager.Stats target)
        {
            foreach (int character in stats.CharacterIds)
                if (stats.GetRegionStatsForCharacter(character, regionId) is { } region)
                    target.Add(region);
        }
    }

    extension(GameStats run)
    {
        public int GetNumberofCollectedPowersupAndGemsThisRun() =>
            (
                (BonusItemType[])
                    [BonusItemType.Boost, BonusItemType.Vacuum, BonusItemType.Shield, BonusItemType.MegaCoin, BonusItemType.Gem]
            ).Sum(item => run.CollectedBonusItemPerRun[(int)item]);
    }

    extension(ZPGameRunner game)
    {
        /// <summary>Puts another pack behind the runner. Not during a run.</summary>
        public void ChangeChaser(SceneObject template)
        {
            if (game.IsGameActive)
            {
                KorvexLog.Error(GameController.LogChannel, "Cannot change Chaser while the game is active!");
                return;
            }
            game.DespawnPawn(game.Stage.TheChaser, destroyController: false);
            if (game.Stage.TrackMgr.Root is { } root)
                game.Stage.CreateChaser(template, root);
            // The new pack shows itself when a run begins.
            game.Stage.TheChaser?.Enable(false);
        }

        /// <summary>Adds notes for developers below the run.</summary>
        public void CreateDebugHUD(SceneObject template) => _debugHUD.Value = SceneObject.Instantiate(template, game.Object);

        public SceneObject? GetDebugHUD() => _debugHUD.Value.Live();

        /// <summary>Leads back to the results of the last run, whatever has been opened since.</summary>
        public void ShowPostGameafterFirstRunFTUE() => WorldInfo.UISystemController?.ResetToStartingMenu("FE_PostGame");
    }

    extension(ZPCameraController camera)
    {
        /// <summary>Stands close behind the runner and above him, looking straight ahead.</summary>
        public void UpdateSimple()
        {
            if (ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Object is not { } runner)
                return;
            camera.Object.Position = runner.Position - 3 * runner.Forward + new Vector3(0, 3, 0);
            camera.Object.Angles = runner.Angles with { X = 0 };
        }
    }

    extension(DefaultZPQualitySettings)
    {
        public static ZPQualitySettings GetBestDefaultQualitySettings() =>
            DefaultZPQualitySettings.GetMatchingOrClosestDefaultQualitySettingsByLevel(int.MaxValue);
    }

    extension(ZPQualitySettingsManager)
    {
        public static ZPQualitySettings.Shadow CycleValueRunnerAndChaserShadow()
        {
            var settings = ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings();
            settings.RunnerAndChaserShadow = ZPQualitySettingsHelpers.CycleValueShadow(settings.RunnerAndChaserShadow);
            ZPQualitySettingsManager.ApplyQualitySettings(settings);
            return ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings().RunnerAndChaserShadow;
        }

        public static ZPQualitySettings.Lighting CycleValueRunnerAndChaserLighting()
        {
            var settings = ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings();
            settings.RunnerAndChaserLighting = ZPQualitySettingsHelpers.CycleValueLighting(settings.RunnerAndChaserLighting);
            ZPQualitySettingsManager.ApplyQualitySettings(settings);
            return ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings().RunnerAndChaserLighting;
        }

        public static string CurrentQualitySettingsName => ZPQualitySettingsManager.GetCopyOfCurrentQualitySettings().QualitySettingName;
    }

    extension(ZPQualitySettingsHelpers)
    {
        public static ZPQualitySettings.SkinWeights CycleValueBlendWeights(ZPQualitySettings.SkinWeights now) =>
            ZPQualitySettingsHelpers.Next(
                now,
                "None",
                [ZPQualitySettings.SkinWeights.OneBone, ZPQualitySettings.SkinWeights.TwoBones, ZPQualitySettings.SkinWeights.FourBones]
            );
    }

    extension(PostGameInfo run)
    {
        public bool ContainsRewardOfTypeAndValue(RewardType type, int value) =>
            (
                (List<RewardData>[])
                    [run.ItemsFound, run.ObjectiveRewards, run.ChallengeRewards, run.GlobalChallengeRewards, run.MissionRewards]
            ).Any(rewards => rewards.Exists(reward => reward.Type == type && reward.Value == value));
    }
}
