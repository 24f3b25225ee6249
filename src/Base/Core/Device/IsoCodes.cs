namespace Zephyrine;

/// <summary>The longer names that standards give to what a device says in two letters.</summary>
public static class IsoCodes
{
    const int Short = 2,
        Long = 3;

    // Each entry is the code of two letters, and then that of three.
    const string Countries = """
        ADAND AEARE AFAFG AGATG AIAIA ALALB AMARM AOAGO AQATA ARARG ASASM ATAUT AUAUS AWABW AXALA AZAZE BABIH BBBRB BDBGD BEBEL BFBFA BGBGR BHBHR BIBDI BJBEN BLBLM BMBMU
        BNBRN BOBOL BQBES BRBRA BSBHS BTBTN BVBVT BWBWA BYBLR BZBLZ CACAN CCCCK CDCOD CFCAF CGCOG CHCHE CICIV CKCOK CLCHL CMCMR CNCHN COCOL CRCRI CUCUB CVCPV CWCUW CXCXR
        CYCYP CZCZE DEDEU DJDJI DKDNK DMDMA DODOM DZDZA ECECU EEEST EGEGY EHESH ERERI ESESP ETETH FIFIN FJFJI FKFLK FMFSM FOFRO FRFRA GAGAB GBGBR GDGRD GEGEO GFGUF GGGGY
        GHGHA GIGIB GLGRL GMGMB GNGIN GPGLP GQGNQ GRGRC GSSGS GTGTM GUGUM GWGNB GYGUY HKHKG HMHMD HNHND HRHRV HTHTI HUHUN IDIDN IEIRL ILISR IMIMN ININD IOIOT IQIRQ IRIRN
        ISISL ITITA JEJEY JMJAM JOJOR JPJPN KEKEN KGKGZ KHKHM KIKIR KMCOM KNKNA KPPRK KRKOR KWKWT KYCYM KZKAZ LALAO LBLBN LCLCA LILIE LKLKA LRLBR LSLSO LTLTU LULUX LVLVA
        LYLBY MAMAR MCMCO MDMDA MEMNE MFMAF MGMDG MHMHL MKMKD MLMLI MMMMR MNMNG MOMAC MPMNP MQMTQ MRMRT MSMSR MTMLT MUMUS MVMDV MWMWI MXMEX MYMYS MZMOZ NANAM NCNCL NENER
        NFNFK NGNGA NINIC NLNLD NONOR NPNPL NRNRU NUNIU NZNZL OMOMN PAPAN PEPER PFPYF PGPNG PHPHL PKPAK PLPOL PMSPM PNPCN PRPRI PSPSE PTPRT PWPLW PYPRY QAQAT REREU ROROU
        RSSRB RURUS RWRWA SASAU SBSLB SCSYC SDSDN SESWE SGSGP SHSHN SISVN SJSJM SKSVK SLSLE SMSMR SNSEN SOSOM SRSUR SSSSD STSTP SVSLV SXSXM SYSYR SZSWZ TCTCA TDTCD TFATF
        TGTGO THTHA TJTJK TKTKL TLTLS TMTKM TNTUN TOTON TRTUR TTTTO TVTUV TWTWN TZTZA UAUKR UGUGA UMUMI USUSA UYURY UZUZB VAVAT VCVCT VEVEN VGVGB VIVIR VNVNM VUVUT WFWLF
        WSWSM YEYEM YTMYT ZAZAF ZMZMB ZWZWE
        """;

    // Some languages have a second name of three letters, after their own word for themselves.
    const string Languages = """
        aaaar ababk aeave afafr akaka amamh anarg arara asasm avava ayaym azaze babak bebel bgbul bhbih bibis bmbam bnben botibbod brbre bsbos cacat ceche
        chcha cocos crcre csczeces cuchu cvchv cywelcym dadan degerdeu dvdiv dzdzo eeewe elgreell eneng eoepo esspa etest eubaqeus faperfas ffful fifin fjfij
        fofao frfrefra fyfry gagle gdgla glglg gngrn guguj gvglv hahau heheb hihin hohmo hrhrv hthat huhun hyarmhye hzher iaina idind ieile igibo iiiii ikipk
        inind ioido isiceisl itita iuiku iwheb jajpn jiyid jvjav kageokat kgkon kikik kjkua kkkaz klkal kmkhm knkan kokor krkau kskas kukur kvkom kwcor kykir
        lalat lbltz lglug lilim lnlin lolao ltlit lulub lvlav mgmlg mhmah mimaomri mkmacmkd mlmal mnmon mrmar msmaymsa mtmlt myburmya nanau nbnob ndnde nenep
        ngndo nldutnld nnnno nonor nrnbl nvnav nynya ococi ojoji omorm orori ososs papan pipli plpol pspus ptpor quque rmroh rnrun rorumron rurus rwkin sasan
        scsrd sdsnd sesme sgsag sisin sksloslk slslv smsmo snsna sosom sqalbsqi srsrp ssssw stsot susun svswe swswa tatam tetel tgtgk ththa titir tktuk tltgl
        tntsn toton trtur tstso tttat twtwi tytah uguig ukukr ururd uzuzb veven vivie vovol wawln wowol xhxho yiyid yoyor zazha zhchizho zuzul
        """;

    /// <summary>Three letters, or an empty text.</summary>
    public static string CountryOf(string country) => Find(Countries, country.ToUpperInvariant());

    /// <summary>Three letters as libraries use them, or an empty text.</summary>
    public static string LanguageOf(string language) => NamesOf(language).FirstOrDefault("");

    /// <summary>By all standards: as libraries know it, by its own word, and in two letters. None for a language that no standard knows.</summary>
    public static string[] NamesOf(string language)
    {
        language = language.ToLowerInvariant();
        string names = Find(Languages, language);
        return names.Length < Long ? [] : [names[..Long], names[^Long..], language];
    }

    static string Find(string table, string code)
    {
        if (code.Length != Short)
            return "";
        foreach (var entry in table.AsSpan().SplitAny(" \n"))
            if (table.AsSpan()[entry] is var names && names.StartsWith(code, StringComparison.Ordinal))
                return names[Short..].Trim().ToString();
        return "";
    }
}
