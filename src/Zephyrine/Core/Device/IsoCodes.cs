/*
 * Turns a two-letter country or language code into the three-letter one by searching a constant
 * text. Both lookups first bring the input into the letter case of their table, then share one
 * search that walks the entries from the start. No state is kept, and an unknown code gives an
 * empty text.
 */
namespace Zephyrine;

/// <summary>The longer names that standards give to what a device says in two letters.</summary>
public static class IsoCodes
{
    /// <summary>
    /// An entry is both codes run together, five characters: "DEDEU" is cut into "DE" and "DEU".
    /// </summary>
    const int Short = 2, Long = 3;

    // Each entry is the code of two letters and that of three.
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
    /// <summary>
    /// Lower case, unlike the countries, and LanguageOf lowers its input to match. Two codes may
    /// share a result: "he" and "iw" both give "heb".
    /// </summary>
    const string Languages = """
        afafr arara azaze bebel bgbul bnben bsbos cacat cscze cywel dadan deger elgre eneng esspa etest eubaq faper fifin frfre gagle glglg heheb hihin hrhrv huhun hyarm
        idind isice itita iwheb jajpn kageo kkkaz kmkhm kokor lolao ltlit lvlav mkmac mnmon msmay mtmlt mybur nbnob nenep nldut nnnno nonor plpol ptpor rorum rurus sisin
        skslo slslv sqalb srsrp svswe swswa tatam tetel ththa trtur ukukr ururd uzuzb vivie zhchi zuzul
        """;

    /// <summary>Three letters, or an empty text.</summary>
    public static string CountryOf(string country) => Find(Countries, country.ToUpperInvariant());
    /// <summary>Three letters as libraries use them, or an empty text.</summary>
    public static string LanguageOf(string language) => Find(Languages, language.ToLowerInvariant());

    /// <summary>
    /// The code must already be in the table's letter case, because the comparison is ordinal.
    /// </summary>
    static string Find(string table, string code)
    {
        // The length test on the entry skips the empty pieces between separators. The one on the
        // code is needed because a prefix match alone is too generous: an empty code would take
        // the first entry, and "DED" would take "DEDEU".
        foreach (var entry in table.AsSpan().SplitAny(" \n"))
            if (table.AsSpan()[entry].Trim() is { Length: Short + Long } pair && pair.StartsWith(code, StringComparison.Ordinal) && code.Length == Short) return pair[Short..].ToString();
        return "";
    }
}
